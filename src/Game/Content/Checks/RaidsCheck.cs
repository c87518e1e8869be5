/*
 * Tests the main raid and the event raids: settings, ids, stages, enemies and prizes. Check
 * appends the main raid to the event raids, so that both kinds go through the same loops, and
 * calls CheckEnemies and CheckRewards for each stage. Only event raids go on to CheckRanks, which
 * hands their prizes to RewardCheck. Whatever asks for a random minion, be it a shard pack or an
 * enemy generator, is measured with MinionsCheck.HasPackContent.
 */
namespace Brindlefog;

sealed class RaidsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var raids = config.Raids;
        var general = raids.GeneralConfig;
        findings.Require(general.MaxFightDuration > 0, "raids, battleSettings", $"duration must be above 0, but is {general.MaxFightDuration}");
        findings.Require(general is { EventRaidDuration: > 0, EventRaidResetDuration: > 0 }, "raids, battleSettings",
            "eventRaidDuration and eventRaidResetDuration must be above 0, even if event raids are disabled");
        foreach (var reward in general.AdditionalTutorialRewards)
            CheckPack(reward.ShardPack, $"raids, tutorialRewards for stage {reward.RaidLevel}", config, findings);

        findings.Require(raids.EventRaids.Count > 0, "raids, eventRaids", "must not be empty");
        // Ids must be unique across both kinds of raids, so the main raid takes part in the
        // grouping.
        foreach (var same in raids.EventRaids.Append(raids.MainRaid).GroupBy(raid => raid.Id))
            findings.Require(same.Count() == 1, $"raids, id {same.Key}", "must belong to only one raid, because saves refer to it");

        foreach (var raid in raids.EventRaids.Append(raids.MainRaid))
        {
            findings.Require(raid.Stages.Count > 0, $"raids, {raid.Name}", "stages must not be empty");
            foreach (var (index, stage) in raid.Stages.Index())
            {
                var entry = $"raids, {raid.Name}, stage {index + 1}";
                // Written as "not the main raid, or the level fits", so event raids pass with any
                // level. The index starts at 0: the first stage must have level 1.
                findings.Require(raid != raids.MainRaid || stage.Level == index + 1, entry,
                    $"level must be {index + 1}, because rewards and buildings refer to it, but is {stage.Level}");
                // A number without a name can still be held by an enum, so it has to be looked up.
                findings.Require(Enum.IsDefined(stage.Background), entry, $"background must be an existing one, but is {(int)stage.Background}");
                CheckEnemies(stage.Avatars, entry, config.Avatars, findings);
                CheckRewards(stage.Rewards, entry, config, findings);
            }
        }
        foreach (var raid in raids.EventRaids)
            CheckRanks(raid, config, findings);
    }

    static void CheckEnemies(RaidStageAvatarConfig enemies, string entry, AvatarsConfig avatars, Findings findings)
    {
        // Enemies named one by one and those from generators stand on the same battleground. Two
        // named ones and a generator with a count of 3 make 5.
        var count = enemies.ExplicitConfigs.Count + enemies.GeneratorConfigs.Sum(filter => filter.Count);
        findings.Require(
            count is >= 1 and <= Battleground.PositionSlotCount, entry, $"must have 1 to {Battleground.PositionSlotCount} enemies, but has {count}");
        foreach (var enemy in enemies.ExplicitConfigs)
        {
            // Compares name and step as a pair. A minion that exists only at another step isn't
            // enough.
            findings.Require(avatars.Avatars.Any(avatar => (avatar.Name, avatar.EvolutionLevel) == (enemy.Name, enemy.EvolutionLevel)), entry,
                $"enemies must be existing minions, but there is no {enemy.Name} at step {enemy.EvolutionLevel}");
        }
        foreach (var filter in enemies.GeneratorConfigs)
        {
            // Generators follow the rule of shard packs, so premium minions and those that can't
            // be received don't make a filter valid.
            findings.Require(filter.EvolutionLevel is >= 0 and <= AvatarData.MAX_EVOLUTION_LEVEL
                && MinionsCheck.HasPackContent(avatars, filter.Rarity, filter.Faction, filter.Type), entry,
                "generator must fit a minion that can be won, "
                    + $"but asks for {filter.Rarity} {filter.Faction} {filter.Type} at step {filter.EvolutionLevel}");
        }
    }

    static void CheckRewards(RaidStageRewardConfig rewards, string entry, ConfigData config, Findings findings)
    {
        var pay = rewards.Currency;
        // Comparing the two conditions with != demands exactly one of them: 100 gold and no
        // trophies passes, but both or neither fails.
        findings.Require((pay.Gold > 0) != (pay.Trophies > 0), entry, "rewards must have either gold or trophies");
        // Gold, trophies and the shard pack aren't counted among the extras. With 5 diamonds and a
        // score of 10, two numbers are above 0, and the stage fails.
        long[] extras = [pay.Diamonds, pay.Souls, pay.Portals, rewards.Score];
        findings.Require(extras.Count(extra => extra > 0) <= 1, entry,
            "rewards must have at most one of diamonds, souls, portals and score, because the result screen can't show more");
        CheckPack(rewards.ShardPack, entry, config, findings);
    }

    /// <summary>
    /// A missing or empty pack is allowed, since a stage needn't give shards. Testing this first
    /// keeps the lookup from reading a null pack.
    /// </summary>
    static void CheckPack(ShardPackConfig? pack, string entry, ConfigData config, Findings findings) =>
        findings.Require(
            pack is null or { IsEmpty: true } || MinionsCheck.HasPackContent(config.Avatars, pack.Rarity, pack.Faction, pack.Type), entry,
            $"shards must fit a minion that can be won, but are {pack?.Rarity} {pack?.Faction} {pack?.Type}");

    static void CheckRanks(RaidConfig raid, ConfigData config, Findings findings)
    {
        var entry = $"raids, {raid.Name}, rewards";
        // Rank -1 stands for all further ranks. As the highest integer it sorts behind the others,
        // so 1, 3, 10, -1 is compared as 1, 3, 10, 2147483647.
        var ranks = raid.Rewards.Select(reward => reward.Rank == -1 ? int.MaxValue : reward.Rank).ToList();
        // Removing duplicates before sorting makes the order strict: 1, 3, 3 fails. An empty list
        // fails as well, because LastOrDefault then gives 0.
        findings.Require(ranks.SequenceEqual(ranks.Distinct().Order()) && ranks.LastOrDefault() == int.MaxValue, entry,
            "must be in ascending order of rank, and end with rank -1 for all further ranks");
        foreach (var prize in raid.Rewards)
            RewardCheck.Check(config, findings, entry, prize.RewardConfig);
    }
}
