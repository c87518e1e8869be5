namespace Brindlefog;

/// <summary>How one kind of skill is told from all others, as content/battle/skills.json says it.</summary>
/// <param name="Pose">An animation that all builds know. Its peak falls together with the moment in which the skill works.</param>
/// <param name="Cast">What is seen at the one who uses it, from the start on; <see cref="Spark"/> says how it is written.</param>
/// <param name="Hit">What is seen where it arrives.</param>
/// <param name="Sound">Heard at the start.</param>
/// <param name="Lands">Heard on arrival.</param>
sealed record SkillLook(string Pose, string? Cast = null, string? Hit = null, string? Sound = null, string? Lands = null)
{
    /// <summary>For kinds that nobody has given a look.</summary>
    static readonly SkillLook plain = new("attack", null, "smack star white", "Whoosh:Light", "Hit:Light");

    static readonly Dictionary<string, SkillLook> looks = FightContent.Read<Dictionary<string, SkillLook>>("skills");

    static readonly SkillLook[] byKind = [.. Enum.GetNames<ActionType>().Select(static name => looks.GetValueOrDefault(name, plain))];

    public static IReadOnlyDictionary<string, SkillLook> All => looks;

    public Spark[] CastSparks { get; } = Spark.Parse(Cast);

    public Spark[] HitSparks { get; } = Spark.Parse(Hit);

    /// <summary>The ring under whoever begins a special skill has the skill's colour.</summary>
    public Spark Sigil => field ??= new("ground_sigil", "sigil", CastSparks.Concat(HitSparks).Select(static spark => spark.Color).FirstOrDefault("#c9a3ff"));

    public static SkillLook Of(ActionType kind) => (uint)kind < byKind.Length ? byKind[(int)kind] : plain;
}
