namespace Brindlefog;

/// <summary>The look of a projectile, from content/battle/missiles.json. Its picture has the name of its type.</summary>
/// <param name="Spin">Degrees per second. Without it the projectile points in the direction of its flight.</param>
/// <param name="Trail">Particles that it leaves behind, see <see cref="Spark"/>.</param>
/// <param name="Motion">How it moves during the flight: "float", "shake", "beat", "wobble", "snap" or "buzz".</param>
/// <param name="Line">A connection to the thrower: "lightning", "rope" or "straw". Without it the projectile leaves a row of dots.</param>
sealed record ProjectileLook(float Spin = 0, string? Trail = null, string? Motion = null, string? Line = null)
{
    static readonly Dictionary<string, ProjectileLook> looks = FightContent.Read<Dictionary<string, ProjectileLook>>("missiles");

    static readonly ProjectileLook[] byType = [.. Enum.GetNames<ProjectileType>().Select(static name => looks.GetValueOrDefault(name, new()))];

    static readonly Sprite?[] sprites = [.. Enum.GetNames<ProjectileType>().Select(static name => looks.ContainsKey(name) ? Sprite.Get(PictureOf(name)) : null)];

    public static IReadOnlyDictionary<string, ProjectileLook> All => looks;

    public static IEnumerable<Sprite> Sprites => sprites.OfType<Sprite>();

    public Spark? Spark { get; } = Brindlefog.Spark.Parse(Trail).FirstOrDefault();

    public static string PictureOf(string type) => $"fight/missile-{type.ToLowerInvariant()}";

    public static ProjectileLook Of(ProjectileType type) => byType[(int)type];

    /// <summary>Null for a type that is invisible.</summary>
    public static Sprite? SpriteOf(ProjectileType type) => sprites[(int)type];
}
