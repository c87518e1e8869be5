namespace Brindlefog.Guilds;

/// <summary>The improvements that the code knows, by their ids in the configuration.</summary>
public static class GuildImprovements
{
    /// <summary>Adds so many places.</summary>
    public const string MemberCount = "ImprovementMemberCount";

    /// <summary>Multiplies what quests pay, guild experience too.</summary>
    public const string QuestRewards = "ImprovementQuestRewards";

    /// <summary>Opens a collection of emblem parts.</summary>
    public const string Emblem1 = "ImprovementEmblem1";

    /// <summary>Opens a collection of emblem parts.</summary>
    public const string Emblem2 = "ImprovementEmblem2";

    /// <summary>Lets the guild fight bosses.</summary>
    public const string BossFights = "ImprovementBossFights";

    public static IReadOnlyList<string> All { get; } = [MemberCount, QuestRewards, Emblem1, Emblem2, BossFights];
}
