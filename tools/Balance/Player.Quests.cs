namespace Brindlefog.Balance;

public sealed partial class Player
{
    /// <summary>What was on the list of each day, and whether it was done when the player went to bed.</summary>
    public List<(string Quest, bool IsDone)[]> Lists { get; } = [];

    /// <summary>How many steps of each weekly event were done.</summary>
    public Dictionary<WeeklyQuestType, int> Events { get; } = [];

    /// <summary>What quests, event and wheel have paid.</summary>
    public CurrencyData Prizes { get; private set; } = new();

    /// <summary>Takes what is done, turns the wheel as often as it is free, and jumps over stages that were won before.</summary>
    void VisitQuests()
    {
        SendMissions();
        if (game.MapUnlocks.IsDailySpinUnlocked)
        {
            game.DailySpins.ClaimFreeSpin();
            if (game.Currencies.Spins > 0)
                game.DailySpins.Spin((int)game.Currencies.Spins, diamonds: 0, _ => { });
        }
        if (Raid.CanPortal && game.Currencies.Portals > 0)
            game.Currencies.Remove(Currency.Portal, 1, _ => Raid.Portal(UsePortalView.VM.SKIP_LEVEL_PORTAL));

        for (var place = 0; place < game.DailyQuests.ActiveQuests.Count; place++)
            game.DailyQuests.TakeQuestReward(place);
        game.DailyQuests.TakeCompletionReward();
        var weekly = game.WeeklyQuests;
        for (var step = 0; step < weekly.Phases.Count; step++)
            weekly.TakeReward(step);
        if (weekly.State == WeeklyQuestState.QuestActive)
            Events[weekly.CurrentQuestType] = Enumerable.Range(0, weekly.Phases.Count).Count(step => weekly.StateOf(step) != WeeklyQuestRewardState.Locked);
        foreach (var bundle in game.Save.Rewards.CurrencyRewards)
            Prizes += bundle;
    }

    /// <summary>Tells of a fight what the game would tell.</summary>
    void CountFight(Battle fight)
    {
        game.Avatars.RaidGroup.RemoveAll();
        foreach (var minion in Squad.Where(minion => minion.IsAvailable))
            Formation.Place(minion, game.Avatars.RaidGroup);
        Raid.TotalFightsInThisSession++;
        Raid.TotalMinionKillsInThisSession += fight.BattleResult.AvatarKills;
    }

    void CountBlow(DamageTakenNotification blow)
    {
        if (blow.Evaded)
            game.Raids.PlayerEvaded();
    }

    void WriteList() => Lists.Add([.. game.DailyQuests.ActiveQuests.Select(quest => (quest.Data.Id, quest.IsCompleted))]);
}
