namespace Brindlefog;

/// <summary>A snapshot of a guild as the server last sent it, and what follows from the rules. Replaced after each change.</summary>
public sealed class Guild(GuildData data, GuildConfig config, Func<DateTime> getNow)
{
    readonly GuildProgressionConfig progression = config.ProgressionConfig;

    public string Id => data.Id;

    public string Name => data.Name;

    public PublicGuildData PublicGuildProfile => data.PublicGuildProfile;

    public DateTime CreationTimestamp => data.CreationTimestamp;

    public string CreatorUserId => data.CreatorId;

    public IReadOnlyList<GuildMember> Members => data.Members;

    /// <summary>Without the admin.</summary>
    public IEnumerable<GuildMember> MembersOnly => Members.Where(member => member.Role != GuildMemberRole.Admin);

    /// <summary>Null after the admin was banned or has deleted the account.</summary>
    public GuildMember? CurrentAdmin => Members.FirstOrDefault(member => member.Role == GuildMemberRole.Admin);

    /// <summary>Whether there is an admin who has logged in recently.</summary>
    public bool HasValidAdmin => CurrentAdmin is { } admin && !config.IsInactive(admin.LastLoginInTimestamp, getNow());

    public long CurrentXP => data.Xp;

    /// <summary>Counted from 0.</summary>
    public int CurrentLevel => Math.Max(0, progression.LevelAt(CurrentXP));

    public bool IsMaxLevel => CurrentLevel >= progression.Levels.Count - 1;

    /// <summary>Total XP at which the next level begins; <see cref="long.MaxValue"/> at the last one.</summary>
    public long RequiredXP => IsMaxLevel ? long.MaxValue : progression.Levels[CurrentLevel + 1].RequiredXP;

    public int CurrentMemberCount => Members.Count;

    /// <summary>Member slots added by an improvement.</summary>
    public int BonusMembers => (int)EffectOf(GuildImprovements.MemberCount, without: 0);

    public int MaxMemberCount => progression.MaxMembersAt(CurrentXP, BonusMembers);

    public bool HasFreeMemberSlot => CurrentMemberCount < MaxMemberCount;

    /// <summary>The guild's current quest. A player who hasn't collected the reward of an older one still sees that one.</summary>
    public long CurrentQuestID => data.CurrentQuestID;

    /// <summary>Factor for quest rewards, 1 without an improvement.</summary>
    public float QuestRewardModifier => EffectOf(GuildImprovements.QuestRewards, without: 1);

    /// <summary>Ids of the collections of emblem parts that the guild has bought.</summary>
    public IReadOnlyList<int> UnlockedEmblemCollection => progression.GetEmblemCollections(data.GuildImprovementPurchases);

    /// <summary>Whether the guild has bought the improvement that unlocks the bosses.</summary>
    public bool HasUnlockedBossFights => HasImprovement(GuildImprovements.BossFights);

    public BossFight? BossFight => data.BossFight;

    /// <summary>Whether the boss has arrived. Until then the guild waits for it.</summary>
    public bool IsBossFightActive => BossFight?.StartTime <= getNow();

    /// <summary>The guild's diamonds.</summary>
    public int CurrentBalance => data.DiamondBalance;

    public bool CanPurchaseAnyImprovement => GetCurrentAvailableImprovementLevels().Exists(level => level.Cost <= CurrentBalance);

    /// <summary>The next level of each improvement, unless it has reached its last.</summary>
    public List<GuildImprovementLevel> GetCurrentAvailableImprovementLevels() =>
        progression.GetAvailableLevels(data.GuildImprovementPurchases, getNow());

    public GuildMember? FindMember(string userId) => Members.FirstOrDefault(member => member.UserID == userId);

    public bool IsInGuild(string userId) => FindMember(userId) is not null;

    public bool IsAdmin(string userId) => CurrentAdmin?.UserID == userId;

    public bool CanUserJoinGuild(string userId) => HasFreeMemberSlot && !IsInGuild(userId);

    /// <summary>An admin has to hand the guild over first, unless there are no other members.</summary>
    public bool CanUserLeaveGuild(string userId) => !IsAdmin(userId) || CurrentMemberCount == 1;

    /// <summary>Who replaces an absent admin: among the members who have logged in recently, the one who joined last.</summary>
    public GuildMember? FindNewAdmin()
    {
        var earliestLogin = getNow().AddDays(-config.AutoAssignAdmin_NewAdmin_MaxInactiveDays);
        return Members.Where(member => member.LastLoginInTimestamp >= earliestLogin).MaxBy(member => member.JoinedGuildTimestamp);
    }

    bool HasImprovement(string id) => data.GuildImprovementPurchases.Any(purchase => purchase.ImprovementId.Value == id);

    float EffectOf(string id, float without) => progression.EffectOf(id, data.GuildImprovementPurchases, without);
}
