namespace Brindlefog.Guilds;

/// <summary>A quest before anybody has done something for it.</summary>
/// <param name="Reward">For each member, besides those of the tasks; may be none.</param>
public sealed record GuildQuestConfig<TReward>(long RewardGuildXP, TReward? Reward, IReadOnlyList<GuildQuestTaskConfig<TReward>> Tasks);
