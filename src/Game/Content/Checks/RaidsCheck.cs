namespace Brindlefog;

sealed class RaidsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var raids = config.Raids;
        var general = raids.GeneralConfig;
        findings.Require(general.MaxFightDuration > 0, "raids, battleSettings", "has a duration of fights");
        findings.Require(general is { EventRaidDuration: > 0, EventRaidResetDuration: > 0 }, "raids, battleSettings",
            "has a duration of event raids and of their resets, also when they are switched off");
        foreach (var reward in general.AdditionalTutorialRewards)
            CheckPack(reward.ShardPack, $"raids, tutorial reward of stage {reward.RaidLevel}", config, findings);

        findings.Require(raids.EventRaids.Count > 0, "raids, eventRaids", "has at least one");
        foreach (var same in raids.EventRaids.Append(raids.MainRaid).GroupBy(raid => raid.Id))
            findings.Require(same.Count() == 1, $"raids, id {same.Key}", "belongs to one raid only, because saves refer to it");

        foreach (var raid in raids.EventRaids.Append(raids.MainRaid))
        {
            findings.Require(raid.Stages.Count > 0, $"raids, {raid.Name}", "has stages");
            foreach (var (index, stage) in raid.Stages.Index())
            {
                var entry = $"raids, {raid.Name}, stage {index + 1}";
                findings.Require(raid != raids.MainRaid || stage.Level == index + 1, entry,
                    "has its place as its level, because rewards and buildings refer to it");
                findings.Require(Enum.IsDefined(stage.Background), entry, "has a background that exists");
                CheckEnemies(stage.Avatars, entry, config.Avatars, findings);
                CheckRewards(stage.Rewards, entry, config, findings);
            }
        }
        foreach (var raid in raids.EventRaids)
            CheckRanks(raid, config, findings);
    }

    static void CheckEnemies(RaidStageAvatarConfig enemies, string entry, AvatarsConfig avatars, Findings findings)
    {
        var count = enemies.ExplicitConfigs.Count + enemies.GeneratorConfigs.Sum(filter => filter.Count);
        findings.Require(
            count is >= 1 and <= Battleground.PositionSlotCount, entry, $"has 1 to {Battleground.PositionSlotCount} enemies, not {count}");
        foreach (var enemy in enemies.ExplicitConfigs)
            findings.Require(
                avatars.Avatars.Any(avatar => (avatar.Name, avatar.EvolutionLevel) == (enemy.Name, enemy.EvolutionLevel)), entry, $"calls {enemy.Name} at step {enemy.EvolutionLevel}, so this minion has to exist");
        foreach (var filter in enemies.GeneratorConfigs)
            findings.Require(filter.EvolutionLevel is >= 0 and <= AvatarData.MAX_EVOLUTION_LEVEL
                && MinionsCheck.HasPackContent(avatars, filter.Rarity, filter.Faction, filter.Type),
                entry, $"asks for enemies that exist, not {filter.Rarity} {filter.Faction} {filter.Type}");
    }

    /// <summary>The result screen has one line for each kind.</summary>
    static void CheckRewards(RaidStageRewardConfig rewards, string entry, ConfigData config, Findings findings)
    {
        var pay = rewards.Currency;
        findings.Require(pay.Gold > 0 != pay.Trophies > 0, entry, "pays either gold or trophies");
        long[] extras = [pay.Diamonds, pay.Souls, pay.Portals, rewards.Score];
        findings.Require(extras.Count(extra => extra > 0) <= 1, entry, "pays at most one of diamonds, souls, portals and score");
        CheckPack(rewards.ShardPack, entry, config, findings);
    }

    static void CheckPack(ShardPackConfig? pack, string entry, ConfigData config, Findings findings) =>
        findings.Require(
            pack is null or { IsEmpty: true } || MinionsCheck.HasPackContent(config.Avatars, pack.Rarity, pack.Faction, pack.Type), entry, "gives shards of minions that can be won");

    static void CheckRanks(RaidConfig raid, ConfigData config, Findings findings)
    {
        var entry = $"raids, {raid.Name}, rewards";
        var ranks = raid.Rewards.Select(reward => reward.Rank == -1 ? int.MaxValue : reward.Rank).ToList();
        findings.Require(ranks.SequenceEqual(ranks.Distinct().Order()) && ranks.LastOrDefault() == int.MaxValue, entry,
            "goes from the first rank to the last, with -1 for all others at the end");
        foreach (var minion in raid.Rewards.SelectMany(reward => reward.RewardConfig.AvatarBoni).Where(minion => !minion.NamesOneMinion))
            findings.Require(MinionsCheck.HasPackContent(config.Avatars, minion.Rarity, minion.Faction, minion.Type), entry,
                "gives shards of minions that can be won");
    }
}
