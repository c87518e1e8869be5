/*
 * Serves the checks of promo codes, raids and the shop, which pass their own entry text so that a
 * finding names the place of the reward. Minions and traps are looked up in the configuration, in
 * the reward and the bonus alike.
 */
namespace Brindlefog;

/// <summary>Checks that rewards and shop items contain only things that exist.</summary>
static class RewardCheck
{
    /// <param name="reward">An empty one is a mistake. The bonus may be empty.</param>
    public static void Check(ConfigData config, Findings findings, string entry, RewardConfig reward, RewardConfig? bonus = null)
    {
        findings.Require(reward.SplitIntoSingularConfigs().Any(), entry, "must contain at least one reward");
        RewardConfig[] contents = bonus is null ? [reward] : [reward, bonus];
        foreach (var minion in contents.SelectMany(content => content.AvatarBoni))
        {
            // A reward either names one minion by its shard id or describes a random one. Only the
            // second kind must fit a minion that can be won, so a named one may be premium.
            if (minion.NamesOneMinion)
            {
                findings.Require(config.Avatars.Avatars.Any(avatar => avatar.ShardId == minion.ShardId), entry,
                    $"shardId in the reward must be that of an existing minion, but is {minion.ShardId}");
            }
            else
            {
                findings.Require(MinionsCheck.HasPackContent(config.Avatars, minion.Rarity, minion.Faction, minion.Type), entry,
                    $"avatars in the reward must fit a minion that can be won, but are {minion.Rarity} {minion.Faction} {minion.Type}");
            }
        }
        foreach (var trap in contents.SelectMany(content => content.TrapBoni))
            findings.Require(config.Traps.Traps.Any(kind => kind.Id == trap.ID), entry, $"traps in the reward must exist, but there is no trap {trap.ID}");
    }
}
