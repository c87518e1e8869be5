namespace Brindlefog.Guilds;

/// <summary>The ids in the configuration of the improvements that the code implements.</summary>
public static class GuildImprovements
{
    /// <summary>Its effect is added to the member limit.</summary>
    public const string MemberCount = "ImprovementMemberCount";

    /// <summary>Its effect multiplies the rewards of quests, including guild experience.</summary>
    public const string QuestRewards = "ImprovementQuestRewards";

    /// <summary>Its effect is the id of the emblem collection that it unlocks.</summary>
    public const string Emblem1 = "ImprovementEmblem1";

    /// <summary>Its effect is the id of the emblem collection that it unlocks.</summary>
    public const string Emblem2 = "ImprovementEmblem2";

    /// <summary>Unlocks the bosses. Its effect isn't used.</summary>
    public const string BossFights = "ImprovementBossFights";

    public static IReadOnlyList<string> All { get; } = [MemberCount, QuestRewards, Emblem1, Emblem2, BossFights];
}
