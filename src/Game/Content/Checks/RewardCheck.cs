namespace Brindlefog;

/// <summary>Checks that rewards and shop items contain only things that exist.</summary>
static class RewardCheck
{
    /// <param name="reward">Must not be empty.</param>
    public static void Check(ConfigData config, Findings findings, string entry, RewardConfig reward, RewardConfig? bonus = null)
    {
        findings.Require(reward.SplitIntoSingularConfigs().Any(), entry, "has something in it");
        RewardConfig[] contents = bonus is null ? [reward] : [reward, bonus];
        foreach (var minion in contents.SelectMany(content => content.AvatarBoni))
            findings.Require(
                minion.NamesOneMinion ? config.Avatars.Avatars.Any(avatar => avatar.ShardId == minion.ShardId)
                    : MinionsCheck.HasPackContent(config.Avatars, minion.Rarity, minion.Faction, minion.Type),
                entry, "gives shards of minions that exist");
        foreach (var trap in contents.SelectMany(content => content.TrapBoni))
            findings.Require(config.Traps.Traps.Any(kind => kind.Id == trap.ID), entry, $"gives traps that exist, not {trap.ID}");
    }
}
