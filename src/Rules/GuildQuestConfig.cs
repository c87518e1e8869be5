namespace Brindlefog.Guilds;

/// <summary>A quest without any progress.</summary>
/// <param name="Reward">For each member, in addition to the rewards of the tasks. May be null.</param>
public sealed record GuildQuestConfig<TReward>(long RewardGuildXP, TReward? Reward, IReadOnlyList<GuildQuestTaskConfig<TReward>> Tasks);
