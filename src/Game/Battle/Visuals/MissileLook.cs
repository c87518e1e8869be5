namespace Brindlefog;

/// <summary>How a missile flies, as content/battle/missiles.json says it. Its drawing has the name of its type.</summary>
/// <param name="Spin">Degrees in a second; without it the missile points where it flies.</param>
/// <param name="Trail">What it leaves behind, a <see cref="Spark"/>.</param>
/// <param name="Motion">What it does on its way: "float", "shake", "beat", "wobble", "snap" or "buzz".</param>
/// <param name="Line">What reaches from the thrower to it: "lightning", "rope" or "straw". Others leave a row of dots.</param>
sealed record MissileLook(float Spin = 0, string? Trail = null, string? Motion = null, string? Line = null)
{
    static readonly Dictionary<string, MissileLook> looks = FightContent.Read<Dictionary<string, MissileLook>>("missiles");

    static readonly MissileLook[] byType = [.. Enum.GetNames<ProjectileType>().Select(static name => looks.GetValueOrDefault(name, new()))];

    static readonly Sprite?[] sprites = [.. Enum.GetNames<ProjectileType>().Select(static name => looks.ContainsKey(name) ? Sprite.Get(PictureOf(name)) : null)];

    public static IReadOnlyDictionary<string, MissileLook> All => looks;

    public static IEnumerable<Sprite> Sprites => sprites.OfType<Sprite>();

    public Spark? Spark { get; } = Brindlefog.Spark.Parse(Trail).FirstOrDefault();

    public static string PictureOf(string type) => $"fight/missile-{type.ToLowerInvariant()}";

    public static MissileLook Of(ProjectileType type) => byType[(int)type];

    /// <summary>Nothing for a type that isn't seen.</summary>
    public static Sprite? SpriteOf(ProjectileType type) => sprites[(int)type];
}
