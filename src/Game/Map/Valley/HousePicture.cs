/*
 * Builds the nodes that show one building on the map: a single still picture while it is locked,
 * and a mix of stills, moving parts, glows or smoke once it is unlocked. The constructor fixes the
 * drawing's name and scale; SetState then fills in the children, the opacity and the clickable
 * area. PictureVariant and Emblem are inputs of CreateParts, so their setters rebuild the children
 * of an unlocked house and otherwise keep the value for the next SetState. The static members
 * supply placements and picture names, which Valley.Prepare uses to load the pictures in advance.
 */
namespace Brindlefog;

/// <summary>
/// The animated picture of a house. Its origin is the ground in front of the door. A locked house is pale and doesn't move.
/// </summary>
sealed class HousePicture : Node
{
    const float LockedAlpha = .5f;
    const int MaxVariant = 4;
    const float EmblemSize = 210;

    readonly MapBuilding building;
    readonly string name;
    readonly float scale;
    /// <summary>
    /// Guards the setters below: without it, a new variant or emblem would put the unlocked parts
    /// into a locked house.
    /// </summary>
    bool isUnlocked;

    /// <summary>
    /// Throws for a building that GetPlacement doesn't list. The node has no children and an empty
    /// ClickableArea until SetState is called.
    /// </summary>
    public HousePicture(MapBuilding building)
    {
        this.building = building;
        name = NameOf(building);
        (_, scale) = GetPlacement(building);
        Size = Vector2.Zero;
        IgnoresPointer = true;
    }

    /// <summary>The bounds of the house relative to its origin; Y points up.</summary>
    public Rect ClickableArea { get; private set; }

    /// <summary>
    /// How far the altar has risen out of the ground, which grows with the number of resets. Clamped to the existing pictures.
    /// </summary>
    public int PictureVariant
    {
        get;
        set
        {
            // Clamped before the comparison, so that a 7 after a 4 counts as no change and
            // rebuilds nothing.
            value = Math.Clamp(value, 0, MaxVariant);
            if (field == value)
                return;
            field = value;
            if (isUnlocked)
                Children = CreateParts();
        }
    }

    /// <summary>Shown on the gable of the guild's house; null shows the default shield.</summary>
    public Picture? Emblem
    {
        get;
        set
        {
            if (field == value)
                return;
            // Must be stored before CreateParts runs, which reads it to choose between the bare
            // wall with this image and the drawing with the shield. Houses other than the guild's
            // get the same parts again.
            field = value;
            if (isUnlocked)
                Children = CreateParts();
        }
    }

    /// <summary>The names of all pictures of houses, locked and unlocked.</summary>
    public static IEnumerable<string> Drawings =>
    [
        .. Enum.GetValues<MapBuilding>().Except([MapBuilding.DailyQuest, MapBuilding.WeeklyQuest]).Select(building => "map#" + NameOf(building)),
        "map#mainraid_still", "map#dailyspin_still", "map#dailyspin_front", "map#dungeon_still", "map#eventraid_still", "map#eventraid_front",
        "map#shop_still", "map#replicator_still", "map#guild_still",
    ];

    /// <summary>The names of the animated parts of all houses.</summary>
    public static IEnumerable<string> MovingParts =>
    [
        "map#light_gold", "map#light_red", "map#light_violet", "map#light_green", "map#mainraid_eyes", "map#dailyspin_wheel", "map#dungeon_eyes",
        "map#eventraid_swirl", "map#shop_eyes", "map#replicator_sparks",
    ];

    /// <summary>The name of the house in the map's drawing.</summary>
    public static string NameOf(MapBuilding building) => building.ToString().ToLowerInvariant();

    /// <summary>The origin of the house, from the upper left corner of the valley, and its scale.</summary>
    public static (Vector2 Ground, float Scale) GetPlacement(MapBuilding building) => building switch
    {
        MapBuilding.MainRaid => (new(700, 520), 1),
        MapBuilding.Tavern => (new(1190, 490), .9f),
        MapBuilding.DailySpin => (new(1545, 545), .9f),
        MapBuilding.Dungeon => (new(2030, 500), .9f),
        MapBuilding.EventRaid => (new(2400, 535), .9f),
        MapBuilding.EventRaid_Leaderboard => (new(2755, 500), .9f),
        MapBuilding.Replicator => (new(3100, 530), .9f),
        MapBuilding.Trainer => (new(275, 905), .9f),
        MapBuilding.Shop => (new(690, 935), .9f),
        MapBuilding.Reset => (new(1070, 910), .9f),
        MapBuilding.Arena => (new(1450, 930), .9f),
        MapBuilding.Arena_Leaderboard => (new(1752, 925), .9f),
        MapBuilding.Guild => (new(2215, 935), .9f),
        MapBuilding.Guild_Leaderboard => (new(2630, 905), .9f),
        MapBuilding.Archive => (new(2985, 935), .9f),
        _ => throw new ArgumentOutOfRangeException(nameof(building), building, "This building has no picture."),
    };

    /// <summary>
    /// Replaces the children on each call, even if the state is the same as before.
    /// </summary>
    public void SetState(bool isUnlocked)
    {
        this.isUnlocked = isUnlocked;
        Children = isUnlocked ? CreateParts() : [CreateStill(name)];
        Alpha = isUnlocked ? 1 : LockedAlpha;
        // Measures the complete drawing in both states, so the area doesn't depend on the parts. Y
        // is negated and top and bottom change places, because the drawing's Y points down: Left
        // -100, Top -300, Right 100, Bottom 10 at scale .9 become (-90, -9) to (90, 270).
        var bounds = Pictures.Get("map#" + name).Bounds;
        ClickableArea = new(new Vector2(bounds.Left, -bounds.Bottom) * scale, new Vector2(bounds.Right, -bounds.Top) * scale);
    }

    /// <summary>
    /// Node positions here have Y pointing up, but the transforms work on the canvas, where it
    /// points down: the swirl turns around Y -160 and its glow sits at 160. Buildings without
    /// moving parts, and the guild without an emblem, fall through to the complete drawing.
    /// </summary>
    IReadOnlyList<Node> CreateParts() => building switch
    {
        MapBuilding.MainRaid =>
        [
            CreateStill("mainraid_still"),
            CreateGlow("red", new(0, 112), size: .7f, flame: 1),
            // On both sides of the gate's button.
            CreateGlow("gold", new(-90, -44), size: 1.7f, flame: 8),
            CreateGlow("gold", new(90, -44), size: 1.7f, flame: 9),
            CreateMoving("mainraid_eyes", static (canvas, time) => Blink(canvas, time, interval: 6.3f, eyesY: -214)),
        ],
        MapBuilding.Tavern => [new Smoke { Position = new Vector2(32, 322) * scale, Scale = new(scale) }, CreateStill("tavern")],
        MapBuilding.DailySpin =>
        [
            CreateStill("dailyspin_still"),
            CreateMoving("dailyspin_wheel", static (canvas, time) => canvas.RotateDegrees(time * 9 % 360, 0, -160)),
            CreateStill("dailyspin_front"),
        ],
        MapBuilding.Dungeon =>
        [
            CreateStill("dungeon_still"),
            CreateMoving("dungeon_eyes", static (canvas, time) =>
            {
                // Rounding leaves only -5, 0 and 5, so the eyes jump between left, centre and
                // right instead of sliding: a sine of .3 gives 0, one of .7 gives 5.
                canvas.Translate(5 * MathF.Round(MathF.Sin(time * .7f)), 0);
                Blink(canvas, time, interval: 4.1f, eyesY: -84);
            }),
            CreateGlow("gold", new(-112, 116), size: .62f, flame: 2),
        ],
        MapBuilding.EventRaid =>
        [
            CreateGlow("violet", new(0, 160), size: 2.1f, flame: 3),
            CreateStill("eventraid_still"),
            CreateMoving("eventraid_swirl", static (canvas, time) => canvas.RotateDegrees(time * -24 % 360, 0, -160)),
            CreateStill("eventraid_front"),
        ],
        MapBuilding.Replicator =>
        [
            CreateStill("replicator_still"),
            // A width of 0 hides the sparks.
            CreateMoving("replicator_sparks", static (canvas, time) => canvas.Scale(MathF.Sin(time * 23) > .2f ? 1 : 0, 1)),
            CreateGlow("gold", new(0, 332), size: .5f, flame: 4),
        ],
        MapBuilding.Shop =>
        [
            CreateStill("shop_still"),
            CreateMoving("shop_eyes", static (canvas, time) => Blink(canvas, time, interval: 5.2f, eyesY: -110)),
            CreateGlow("gold", new(158, 154), size: .62f, flame: 5),
        ],
        MapBuilding.Reset =>
        [
            CreateGlow("green", new(0, 186), size: 1.8f, flame: 6),
            PictureVariant == 0
                ? CreateStill("reset")
                : new Cutout($"reset/altar-{PictureVariant}") { PinnedTo = Anchors.Center, LayoutScale = scale },
        ],
        MapBuilding.Guild when Emblem is not null =>
        [
            CreateStill("guild_still"),
            new Image(Emblem) { PinnedTo = Anchors.Center, Size = new(EmblemSize), Position = new Vector2(0, 180) * scale, LayoutScale = scale },
        ],
        MapBuilding.Archive => [CreateStill("archive"), CreateGlow("gold", new(-108, 206), size: .62f, flame: 7)],
        _ => [CreateStill(name)],
    };

    Cutout CreateStill(string part) => new("map#" + part) { PinnedTo = Anchors.Center, LayoutScale = scale };

    AnimatedSprite CreateMoving(string part, Action<SKCanvas, float> transform) => new("map#" + part) { Transform = transform, Scale = new(scale) };

    /// <summary>
    /// Position and size are given in units of the unscaled drawing and multiplied here: (-112,
    /// 116) with size .62 at scale .9 becomes (-100.8, 104.4) with .558. Flames that share a number
    /// flicker in step.
    /// </summary>
    AnimatedSprite CreateGlow(string color, Vector2 position, float size, int flame) => new($"map#light_{color}")
    {
        Position = position * scale,
        Scale = new(size * scale),
        GetOpacity = time => Lights.Flicker(time, flame),
    };

    /// <summary>Closes the eyes for a moment at regular intervals.</summary>
    static void Blink(SKCanvas canvas, float time, float interval, float eyesY)
    {
        // The blink takes the first .16 seconds of each interval. The height falls from 1 at phase
        // 0 to .5 at .04, and is back at 1 at .16, so it joins the open state without a jump. The
        // minimum of .08 keeps a slit visible at the middle.
        var phase = time % interval;
        canvas.Scale(1, phase < .16f ? MathF.Max(.08f, MathF.Abs(phase - .08f) / .08f) : 1, 0, eyesY);
    }

    /// <summary>
    /// Puffs that rise from the node's origin, drift to the right, grow and fade. Nothing is stored
    /// between frames; each puff follows from the time alone.
    /// </summary>
    sealed class Smoke : Node
    {
        const int Puffs = 5;
        const float RiseTime = 5;

        static readonly SKColor smoke = new(0xffcfc3f2);

        public Smoke() => Size = Vector2.Zero;

        protected override void OnDraw(DrawContext context)
        {
            for (var i = 0; i < Puffs; i++)
            {
                // From 0 at the origin to 1 at the top. The puffs are a fifth of the cycle apart,
                // so one starts each second; after 2 seconds puff 1 has age .4 + .2 = .6.
                var age = (float)((context.Time / RiseTime + (float)i / Puffs) % 1);
                var x = 56 * age * age + 7 * MathF.Sin(age * 9 + i);
                // The opacity is 0 at both ends of the cycle, which hides the jump back to the
                // origin. It rises during the first eighth; at age .6 it is .55 * .4 = .22, before
                // the node's own alpha.
                context.Canvas.DrawCircle(x, -84 * age, 7 + 16 * age, Paints.Fill(smoke.MultiplyAlpha(.55f * (1 - age) * MathF.Min(1, age * 8) * context.Alpha)));
            }
        }
    }
}
