namespace Brindlefog;

/// <summary>The look and the sounds of a skill, from content/battle/skills.json.</summary>
/// <param name="Pose">An animation that all figures have. Its peak is the moment in which the skill takes effect.</param>
/// <param name="Cast">Shown at the user when the skill starts. The format is described at <see cref="Spark"/>.</param>
/// <param name="Hit">Shown at the target.</param>
/// <param name="Sound">Played when the skill starts.</param>
/// <param name="Lands">Played on impact.</param>
sealed record SkillLook(string Pose, string? Cast = null, string? Hit = null, string? Sound = null, string? Lands = null)
{
    /// <summary>For skills without an entry.</summary>
    static readonly SkillLook plain = new("attack", Hit: "smack star white", Sound: "Whoosh:Light", Lands: "Hit:Light");

    static readonly Dictionary<string, SkillLook> looks = FightContent.Read<Dictionary<string, SkillLook>>("skills");

    static readonly SkillLook[] byKind = [.. Enum.GetNames<ActionType>().Select(static name => looks.GetValueOrDefault(name, plain))];

    public static IReadOnlyDictionary<string, SkillLook> All => looks;

    public Spark[] CastSparks { get; } = Spark.Parse(Cast);

    public Spark[] HitSparks { get; } = Spark.Parse(Hit);

    /// <summary>The ring below a unit that starts a special skill, in the colour of the skill.</summary>
    public Spark Sigil => field ??= new("ground_sigil", "sigil", CastSparks.Concat(HitSparks).Select(static spark => spark.Color).FirstOrDefault("#c9a3ff"));

    public static SkillLook Of(ActionType kind) => (uint)kind < byKind.Length ? byKind[(int)kind] : plain;
}
