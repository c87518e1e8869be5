namespace Brindlefog;

sealed class DailyQuestsCheck : ISectionCheck
{
    static readonly DailyQuestTag[] themes = [DailyQuestTag.Battle, DailyQuestTag.Collect, DailyQuestTag.Grind, DailyQuestTag.Minion, DailyQuestTag.Usage, DailyQuestTag.All];

    public void Check(ConfigData config, Findings findings)
    {
        var quests = config.DailyQuests;
        findings.Require(quests.StarterDailyQuests.Count == DailyQuests.QuestsPerDay, "dailyQuests, starterQuests", $"has {DailyQuests.QuestsPerDay} quests");
        findings.Require(quests.ThemeDays.Count == 7 && quests.ThemeDays.All(themes.Contains), "dailyQuests, themeDays", "has a theme for each day of the week, from Sunday on");

        var drawn = DailyQuests.QuestsPerDay - quests.GuaranteedDailyQuests.Count;
        var easy = quests.DailyQuestPool.Where(quest => quest.RequiredMaxMainRaidLevel == 0).ToList();
        findings.Require(drawn >= 0, "dailyQuests, guaranteedDailyQuests", "has no more quests than the board has places");
        foreach (var theme in themes)
            findings.Require(easy.Count(quest => quest.Fits(theme)) >= drawn, $"dailyQuests, questPool for {theme}", $"has {drawn} quests for somebody who has just begun");

        var all = quests.StarterDailyQuests.Concat(quests.GuaranteedDailyQuests).Concat(quests.DailyQuestPool).ToList();
        findings.Require(all.Select(quest => quest.Id).Distinct().Count() == all.Count, "dailyQuests", "has no id twice");
        foreach (var quest in all)
        {
            var entry = $"dailyQuests, {quest.Id}";
            findings.Require(quest.Goal > 1, entry, "has a goal above 1, because its text uses the plural");
            findings.Require(DailyQuestTexts.Has(quest.TargetStatistic), entry, "counts something that has a text");
            var open = OpensAt(quest.TargetStatistic, config);
            findings.Require(Math.Max(quest.RequiredMaxMainRaidLevel, config.Map.UnlockLevelDailyQuest) >= open, entry, $"waits for what it needs, which opens at {open}");
        }

        var rewards = quests.RewardConfig;
        findings.Require(rewards.QuestRewards.Count == DailyQuests.QuestsPerDay, "dailyQuests, questRewards", "has one for each quest");
        findings.Require(rewards.CompletionRewards.Count == DailyQuests.Tiers && rewards.StarterCompletionRewards.Count == DailyQuests.Tiers,
            "dailyQuests, completedRewards", $"has {DailyQuests.Tiers}, and as many for the first week");
        findings.Require(rewards.QuestRewards.Concat(rewards.CompletionRewards).Concat(rewards.StarterCompletionRewards).All(reward => reward.SplitIntoSingularConfigs().Count() == 1),
            "dailyQuests, rewardConfigs", "have one item each, because there is no space for more");
    }

    /// <summary>The stage from which a player can do this at all.</summary>
    static int OpensAt(StatisticType statistic, ConfigData config)
    {
        var map = config.Map;
        return statistic switch
        {
            StatisticType.SpinWheel => map.UnlockLevelDailySpin,
            StatisticType.UpgradeDungeon => map.UnlockLevelDungeon,
            StatisticType.CompleteTavernMission => map.UnlockLevelTavern,
            StatisticType.WonEventRaidBattle => map.UnlockLevelEventRaid,
            // Portals lead back to the stage that was reached before a reset.
            StatisticType.CollectResetSoul or StatisticType.UsePortal => map.UnlockLevelReset,
            StatisticType.CompletePVPBattle => map.UnlockLevelArena,
            StatisticType.CollectGoldInGoldmine => Room(0),
            StatisticType.CollectDiamondsInDiamondmine => Room(1),
            StatisticType.CollectSoulsInSoulmine => Room(2),
            StatisticType.CollectPortalsInPortalmine => Room(3),
            StatisticType.CollectArtefactsInArtefactmine or StatisticType.CollectArtefact or StatisticType.UpgradeArtefact => Room(4),
            StatisticType.CollectTrapsInTrapmine or StatisticType.UseTrap => Room(5),
            _ => 0,
        };

        int Room(int id) => Math.Max(map.UnlockLevelDungeon, config.Dungeon.Buildings.FirstOrDefault(room => room.Id == id)?.Unlocks ?? 0);
    }
}
