namespace Gallery;

/// <summary>Every projectile, flying again and again.</summary>
sealed class MissileSheet() : Entry("Fights")
{
    public override double ScreenshotDelay => 2.15;

    public override Node Create() => new Range();

    sealed class Range : Node
    {
        const int Across = 7;
        const float Lane = 2.2f, Row = 1.12f, Flight = 1.25f;

        static readonly ProjectileType[] types = [.. Enum.GetValues<ProjectileType>().Skip(1)];

        readonly Battle battle = SampleFight.Create(1, [("Hopsnipe", 1, 21)], [("Bob", 1, 21)]);
        readonly BattleWorld world = new(Backgrounds.GLACIER);
        float since = 1;

        public Range()
        {
            PinnedTo = Anchors.Fill;
            world.Show(battle);
            var labels = new WorldCanvas { ZIndex = 5 };
            foreach (var (type, place) in types.Select((type, i) => (type, PlaceOf(i))))
                labels.Add(new Label($"{type}", new() { Size = 22, Weight = 700, Material = new(new SKColor(0xFF1D1430), 5) }) { Position = new Vector2(place.X + Flight / 2, place.Y + .25f) * WorldCanvas.UnitsPerWorldUnit });
            world.Add(labels);
            Children = [world];
            foreach (var unit in world.Units)
                unit.IsVisible = false;
        }

        protected override void OnUpdate()
        {
            var seconds = Stage!.Loop.DeltaTime;
            var thrower = battle.OwnSquad.Members[0];
            thrower.Update(seconds);
            if ((since += seconds) < 1.3f)
                return;
            since = 0;
            for (var i = 0; i < types.Length; i++)
            {
                var from = PlaceOf(i);
                thrower.AddProjectile(new(new ProjectileSettings(1.6f, i % 2 * .2f, Flight, false, types[i]) { Skill = ActionType.LittleHelper }, from, null, from + Vector3.UnitX * Flight, _ => { }));
            }
        }

        static Vector3 PlaceOf(int index) => new((index % Across - Across / 2f) * Lane + .35f, 3.5f - index / Across * Row, 0);
    }
}
