namespace Brindlefog;

/// <summary>The look of an effect on a unit, from content/battle/marks.json.</summary>
/// <param name="Picture">A drawing with its origin at the feet, or above the head.</param>
/// <param name="Motion">How the drawing moves: "lick", "float", "turn", "shake", "grow" or "rush".</param>
/// <param name="Over">Whether the drawing is above the head.</param>
/// <param name="Aura">Particles around the body, see <see cref="Spark"/>.</param>
/// <param name="Tint">Multiplied with the colours of the figure.</param>
sealed record EffectLook(string? Picture = null, string? Motion = null, bool Over = false, string? Aura = null, string? Tint = null)
{
    static readonly Dictionary<string, EffectLook> looks = FightContent.Read<Dictionary<string, EffectLook>>("marks");

    static readonly EffectLook[] byType = [.. Enum.GetNames<EffectType>().Select(static name => looks.GetValueOrDefault(name, new()))];

    static readonly string[] iconNames = [.. Enum.GetNames<EffectType>().Select(static name => $"fight/effect-{name.ToLowerInvariant()}")];

    static readonly Sprite[] icons = [.. iconNames.Select(Engine.Sprite.Get)];

    public static IReadOnlyDictionary<string, EffectLook> All => looks;

    public static IEnumerable<string> PictureNames => iconNames.Concat(looks.Values.Select(static look => look.Picture).OfType<string>());

    /// <summary>All sprites that effects can need.</summary>
    public static IEnumerable<Sprite> Sprites => icons.Concat(looks.Values.Select(static look => look.Sprite).OfType<Sprite>());

    public Sprite? Sprite { get; } = Picture is null ? null : Engine.Sprite.Get(Picture);

    public Spark? Spark { get; } = Brindlefog.Spark.Parse(Aura).FirstOrDefault();

    public SKColor Color { get; } = Tint is null ? SKColors.White : SKColor.Parse(Tint);

    public static EffectLook Of(EffectType type) => byType[(int)type];

    public static Sprite IconOf(EffectType type) => icons[(int)type];
}
