/*
 * Draws a grid of labelled flight paths and fires a volley of projectiles along them again and
 * again. MissileRange builds a battle just to have a minion that can throw, hides the units and
 * updates the thrower itself. The constructor and OnUpdate both place things through GetStart, so
 * a label and its projectile share an index into types.
 */
namespace Gallery;

/// <summary>Every projectile, flying again and again.</summary>
sealed class MissileSheet() : Entry("Fights")
{
    public override double ScreenshotDelay => 2.15;

    public override Node Create() => new MissileRange();

    sealed class MissileRange : Node
    {
        const int Columns = 7;
        const float ColumnWidth = 2.2f, RowHeight = 1.12f, Distance = 1.25f;

        /// <summary>
        /// Skips the enum's first value, so index 0 here is the second ProjectileType.
        /// </summary>
        static readonly ProjectileType[] types = [.. Enum.GetValues<ProjectileType>().Skip(1)];

        readonly Battle battle = SampleFight.Create(1, [("Hopsnipe", 1, 21)], [("Bob", 1, 21)]);
        readonly BattleWorld world = new(Backgrounds.GLACIER);
        /// <summary>
        /// Starting at 1 brings the first volley after about .3 seconds instead of 1.3.
        /// </summary>
        float timeSinceShots = 1;

        public MissileRange()
        {
            PinnedTo = Anchors.Fill;
            world.Show(battle);
            var labels = new WorldCanvas { ZIndex = 5 };
            var style = new TextStyle { Size = 22, Weight = 700, Outline = new(new SKColor(0xFF1D1430), 5) };
            foreach (var (index, type) in types.Index())
            {
                var start = GetStart(index);
                labels.Add(new Label($"{type}", style)
                {
                    Position = new Vector2(start.X + Distance / 2, start.Y + .25f) * WorldCanvas.UnitsPerWorldUnit,
                });
            }
            world.Add(labels);
            Children = [world];
            foreach (var unit in world.Units)
                unit.IsVisible = false;
        }

        protected override void OnUpdate()
        {
            var seconds = Stage!.Loop.DeltaTime;
            var thrower = battle.OwnSquad.Members[0];
            // Runs before the early return, because projectiles in flight must advance in the
            // frames between volleys too.
            thrower.Update(seconds);
            if ((timeSinceShots += seconds) < 1.3f)
                return;
            timeSinceShots = 0;
            for (var i = 0; i < types.Length; i++)
            {
                var start = GetStart(i);
                // Every second one flies in an arc. This skill shows nothing where a projectile lands.
                var settings = new ProjectileSettings(Speed: 1.6f, ArcHeight: i % 2 * .2f, Distance, IsHoming: false, types[i])
                {
                    Skill = ActionType.LittleHelper,
                };
                thrower.AddProjectile(new(settings, start, null, start + Vector3.UnitX * Distance, _ => { }));
            }
        }

        /// <summary>
        /// The integer division picks the row. Index 8 is column 1 of row 1: x = (1 - 3.5) * 2.2 +
        /// .35 = -5.15 and y = 3.5 - 1.12 = 2.38.
        /// </summary>
        static Vector3 GetStart(int index) => new((index % Columns - Columns / 2f) * ColumnWidth + .35f, 3.5f - index / Columns * RowHeight, 0);
    }
}
