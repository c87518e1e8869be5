/*
 * Reports mistakes in the daily quests of a configuration: wrong list sizes, themes without enough
 * quests, repeated ids, goals and statistics that can't be shown, quests that can't be done yet,
 * and rewards that don't fit. Check goes through the rules from top to bottom and passes each
 * result to Findings.Require, which only records a failure, so one run reports the mistakes of all
 * rules together. The rules about stages get the earliest possible stage of a statistic from
 * GetUnlockStage, which reads it from the map and the dungeon of the same configuration.
 */
namespace Brindlefog;

sealed class DailyQuestsCheck : ISectionCheck
{
    /// <summary>
    /// Serves twice: as the values that themeDays may contain, and as the themes for which the pool
    /// must have enough quests. A tag that is missing here is rejected in themeDays.
    /// </summary>
    static readonly DailyQuestTag[] themes =
        [DailyQuestTag.Battle, DailyQuestTag.Collect, DailyQuestTag.Grind, DailyQuestTag.Minion, DailyQuestTag.Usage, DailyQuestTag.All];

    public void Check(ConfigData config, Findings findings)
    {
        var quests = config.DailyQuests;
        findings.Require(quests.StarterDailyQuests.Count == DailyQuests.QuestsPerDay, "dailyQuests, starterQuests",
            $"must have {DailyQuests.QuestsPerDay} quests, but has {quests.StarterDailyQuests.Count}");
        // Only the number of entries and their values are tested. The same theme may be used on
        // several days.
        findings.Require(quests.ThemeDays.Count == 7 && quests.ThemeDays.All(themes.Contains), "dailyQuests, themeDays",
            $"must have a theme for each day of the week, starting on Sunday: {string.Join(", ", themes.Select(theme => $"{(int)theme} ({theme})"))}");

        // What the pool has to supply each day after the guaranteed quests. With 3 quests a day
        // and 1 guaranteed, 2 are drawn. With more guaranteed quests than fit, this is negative:
        // the next rule reports it, and the rule for the themes then passes with any count.
        var drawnCount = DailyQuests.QuestsPerDay - quests.GuaranteedDailyQuests.Count;
        findings.Require(drawnCount >= 0, "dailyQuests, guaranteedDailyQuests",
            $"must have at most {DailyQuests.QuestsPerDay} quests, but has {quests.GuaranteedDailyQuests.Count}");
        var forBeginners = quests.DailyQuestPool.Where(quest => quest.RequiredMaxMainRaidLevel == 0).ToList();
        foreach (var theme in themes)
        {
            // Each theme is counted on its own, so a quest that fits several themes counts for
            // each of them.
            var count = forBeginners.Count(quest => quest.Fits(theme));
            findings.Require(count >= drawnCount, $"dailyQuests, questPool for {theme}",
                $"must have at least {drawnCount} quests with requiredMaxMainRaidLevel 0, because beginners get no others, but has {count}");
        }

        // Ids must differ across the three lists together, so a quest that is in both the starter
        // list and the pool is reported too.
        var all = quests.StarterDailyQuests.Concat(quests.GuaranteedDailyQuests).Concat(quests.DailyQuestPool).ToList();
        findings.Require(all.Select(quest => quest.Id).Distinct().Count() == all.Count, "dailyQuests", "must have a different id for each quest");
        foreach (var quest in all)
        {
            var entry = $"dailyQuests, {quest.Id}";
            findings.Require(quest.Goal > 1, entry, $"goal must be at least 2, because the text uses the plural, but is {quest.Goal}");
            findings.Require(DailyQuestTexts.Has(quest.TargetStatistic), entry,
                $"targetStatistic must be one that has a text in DailyQuestTexts, but is {quest.TargetStatistic}");
        }
        // The stage that opens the daily quests is a lower limit for every quest, whatever its own
        // requirement says. If it is 10, a quest with requirement 0 may use a statistic that opens
        // at stage 8, but one that opens at 15 needs a requirement of at least 15.
        var firstStage = config.Map.UnlockLevelDailyQuest;
        foreach (var quest in quests.DailyQuestPool)
        {
            var unlockStage = GetUnlockStage(quest.TargetStatistic, config);
            findings.Require(Math.Max(quest.RequiredMaxMainRaidLevel, firstStage) >= unlockStage, $"dailyQuests, {quest.Id}",
                $"requiredMaxMainRaidLevel must be at least {unlockStage}, because {quest.TargetStatistic} is impossible before, "
                    + $"but is {quest.RequiredMaxMainRaidLevel}");
        }
        // All players get these quests, whatever their requiredMaxMainRaidLevel.
        foreach (var quest in quests.StarterDailyQuests.Concat(quests.GuaranteedDailyQuests))
        {
            var unlockStage = GetUnlockStage(quest.TargetStatistic, config);
            findings.Require(firstStage >= unlockStage, $"dailyQuests, {quest.Id}",
                $"targetStatistic must be possible from stage {firstStage} on, because all players get this quest, "
                    + $"but {quest.TargetStatistic} is impossible before stage {unlockStage}");
        }

        var rewards = quests.RewardConfig;
        findings.Require(rewards.QuestRewards.Count == DailyQuests.QuestsPerDay, "dailyQuests, questRewards",
            $"must have {DailyQuests.QuestsPerDay} entries, one for each quest, but has {rewards.QuestRewards.Count}");
        findings.Require(rewards.CompletionRewards.Count == DailyQuests.Tiers && rewards.StarterCompletionRewards.Count == DailyQuests.Tiers,
            "dailyQuests, rewardConfigs", $"completedRewards and starterCompletedRewards must have {DailyQuests.Tiers} entries each");
        // A reward that splits into nothing fails here as well as one that splits into several
        // items.
        findings.Require(
            rewards.QuestRewards.Concat(rewards.CompletionRewards).Concat(rewards.StarterCompletionRewards)
                .All(reward => reward.SplitIntoSingularConfigs().Count() == 1),
            "dailyQuests, rewardConfigs", "must have exactly one item in each reward, because there is no space for more");
    }

    /// <summary>The stage of the main raid from which a player can do this at all.</summary>
    static int GetUnlockStage(StatisticType statistic, ConfigData config)
    {
        var map = config.Map;
        // A statistic without a case counts as possible from stage 0 and so meets both stage
        // rules. When a statistic depends on a building that opens later, it needs a case here.
        return statistic switch
        {
            StatisticType.SpinWheel => map.UnlockLevelDailySpin,
            StatisticType.UpgradeDungeon => map.UnlockLevelDungeon,
            StatisticType.CompleteTavernMission => map.UnlockLevelTavern,
            StatisticType.WonEventRaidBattle => map.UnlockLevelEventRaid,
            // Portals lead back to the stage that was reached before a reset.
            StatisticType.CollectResetSoul or StatisticType.UsePortal => map.UnlockLevelReset,
            StatisticType.CompletePVPBattle => map.UnlockLevelArena,
            StatisticType.CollectGoldInGoldmine => OfRoom(Building.ProductType.Gold),
            StatisticType.CollectDiamondsInDiamondmine => OfRoom(Building.ProductType.Diamond),
            StatisticType.CollectSoulsInSoulmine => OfRoom(Building.ProductType.Soul),
            StatisticType.CollectPortalsInPortalmine => OfRoom(Building.ProductType.Portal),
            StatisticType.CollectArtefactsInArtefactmine or StatisticType.CollectArtefact or StatisticType.UpgradeArtefact => OfRoom(Building.ProductType.Artefact),
            StatisticType.CollectTrapsInTrapmine or StatisticType.UseTrap => OfRoom(Building.ProductType.Trap),
            _ => 0,
        };

        // A room needs the dungeon itself, so the later of the two stages counts: with the dungeon
        // at 20, a room at 35 gives 35, and a room at 5 gives 20. A room that isn't in the
        // configuration counts as 0, which leaves the stage of the dungeon.
        int OfRoom(Building.ProductType product) =>
            Math.Max(map.UnlockLevelDungeon, config.Dungeon.Buildings.FirstOrDefault(room => room.Id == (int)product)?.Unlocks ?? 0);
    }
}
