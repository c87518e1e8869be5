namespace Brindlefog;

/// <summary>A guild as the server last told of it, and what the rules make of that. A change makes a new one.</summary>
public sealed class Guild(GuildData data, GuildConfig config, Func<DateTime> getNow)
{
    readonly GuildProgressionConfig progression = config.ProgressionConfig;

    public string Id => data.Id;

    public string Name => data.Name;

    public PublicGuildData PublicGuildProfile => data.PublicGuildProfile;

    public DateTime CreationTimestamp => data.CreationTimestamp;

    public string CreatorUserId => data.CreatorId;

    public IReadOnlyList<GuildMember> Members => data.Members;

    public IEnumerable<GuildMember> MembersOnly => Members.Where(member => member.Role != GuildMemberRole.Admin);

    /// <summary>None after the last one was banned or has deleted the account.</summary>
    public GuildMember? CurrentAdmin => Members.FirstOrDefault(member => member.Role == GuildMemberRole.Admin);

    /// <summary>Whether somebody leads it who has been there lately.</summary>
    public bool HasValidAdmin => CurrentAdmin is { } admin && !config.IsTooLongAway(admin.LastLoginInTimestamp, getNow());

    public long CurrentXP => data.Xp;

    /// <summary>Counted from 0.</summary>
    public int CurrentLevel => Math.Max(0, progression.LevelAt(CurrentXP));

    public bool IsMaxLevel => CurrentLevel >= progression.Levels.Count - 1;

    /// <summary>Of the next level; at the last one more than there is.</summary>
    public long RequiredXP => IsMaxLevel ? long.MaxValue : progression.Levels[CurrentLevel + 1].RequiredXP;

    public int CurrentMemberCount => Members.Count;

    /// <summary>Places that an improvement has added.</summary>
    public int BonusMembers => (int)EffectOf(GuildImprovements.MemberCount, without: 0);

    public int MaxMemberCount => progression.MaxMembersAt(CurrentXP, BonusMembers);

    public bool HasFreeMemberSlot => CurrentMemberCount < MaxMemberCount;

    /// <summary>The quest that the guild works on. Who hasn't taken the reward of an older one is still at that.</summary>
    public long CurrentQuestID => data.CurrentQuestID;

    /// <summary>Multiplies the rewards of quests.</summary>
    public float QuestRewardModifier => EffectOf(GuildImprovements.QuestRewards, without: 1);

    /// <summary>Collections of emblem parts besides the one that everybody has.</summary>
    public IReadOnlyList<int> UnlockedEmblemCollection => progression.GetEmblemCollections(data.GuildImprovementPurchases);

    /// <summary>Whether the door of the guild hall is big enough.</summary>
    public bool HasRoomForBosses => HasImprovement(GuildImprovements.BossFights);

    public BossFight? BossFight => data.BossFight;

    /// <summary>Whether the boss is there; else the guild waits for it.</summary>
    public bool IsBossFightActive => BossFight?.StartTime <= getNow();

    /// <summary>The guild's own diamonds.</summary>
    public int CurrentBalance => data.DiamondBalance;

    public bool CanPurchaseAnyImprovement => GetCurrentAvailableImprovementLevels().Exists(level => level.Cost <= CurrentBalance);

    /// <summary>What can be bought next, at most one level of each improvement.</summary>
    public List<GuildImprovementLevel> GetCurrentAvailableImprovementLevels() =>
        progression.GetAvailableLevels(data.GuildImprovementPurchases, getNow());

    public GuildMember? FindMember(string userId) => Members.FirstOrDefault(member => member.UserID == userId);

    public bool IsInGuild(string userId) => FindMember(userId) is not null;

    public bool IsAdmin(string userId) => CurrentAdmin?.UserID == userId;

    public bool CanUserJoinGuild(string userId) => HasFreeMemberSlot && !IsInGuild(userId);

    /// <summary>The admin hands the guild over first, unless nobody else is left.</summary>
    public bool CanUserLeaveGuild(string userId) => !IsAdmin(userId) || CurrentMemberCount == 1;

    /// <summary>Who takes over from an admin who is gone: of those who were there lately the one who joined last.</summary>
    public GuildMember? FindNewAdmin()
    {
        var latest = getNow().AddDays(-config.AutoAssignAdmin_NewAdmin_MaxInactiveDays);
        return Members.Where(member => member.LastLoginInTimestamp >= latest).MaxBy(member => member.JoinedGuildTimestamp);
    }

    bool HasImprovement(string id) => data.GuildImprovementPurchases.Any(purchase => purchase.ImprovementId.Value == id);

    float EffectOf(string id, float without) => progression.EffectOf(id, data.GuildImprovementPurchases, without);
}
