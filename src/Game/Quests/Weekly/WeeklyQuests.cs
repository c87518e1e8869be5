namespace Brindlefog;

/// <summary>
/// Every other week one statistic is counted, in steps with a reward each. Rewards can still be taken in the week after. The next
/// event starts from 0.
/// </summary>
public sealed class WeeklyQuests : RewardedQuests
{
    /// <summary>The number of steps in each event.</summary>
    public const int Steps = 5;

    readonly WeeklyQuestsConfig config;
    readonly WeeklyQuestData data;
    readonly Rewards rewards;
    readonly WeeklyCalendar calendar;
    WeeklyQuestConfig quest = new();
    /// <summary>Null during a pause.</summary>
    StatisticType? trackedStatistic;

    /// <param name="getNow">The game's clock, in UTC.</param>
    public WeeklyQuests(WeeklyQuestsConfig config, WeeklyQuestData data, Func<DateTime> getNow, Rewards rewards) : base(getNow)
    {
        (this.config, this.data, this.rewards) = (config, data, rewards);
        calendar = new(config, data);
        EventTimer.OnEventOver += UpdateCalendar;
        if (config.Quests.Count > 0)
            UpdateCalendar();
        HasRewardsAvailable = IsAnyRewardAvailable();
    }

    public WeeklyQuestState State =>
        trackedStatistic is not null ? WeeklyQuestState.QuestActive
        : IsAnyRewardAvailable() ? WeeklyQuestState.QuestInactiveButRewardsAvailable
        : WeeklyQuestState.QuestInactive;

    /// <summary>Keeps the type of the last event during the pause.</summary>
    public WeeklyQuestType CurrentQuestType => quest.Phases.Count > 0 ? quest.Type : WeeklyQuestType.NONE;

    /// <summary>The steps.</summary>
    public IReadOnlyList<WeeklyQuestPhaseConfig> Phases => quest.Phases;

    public int CurrentAmount => data.AmountCollected;

    /// <summary>The total for this step and all before it.</summary>
    public int TargetOf(int step)
    {
        var target = 0L;
        for (var i = 0; i <= step; i++)
            target += quest.Phases[i].Amount;
        return (int)Math.Min(int.MaxValue, target);
    }

    /// <summary>Called for everything that is counted, such as each hit in a fight, so subscribers are only notified in the next <see cref="Update"/>.</summary>
    public void Track(StatisticType statistic, int amount)
    {
        if (statistic != trackedStatistic)
            return;
        var maxAmount = TargetOf(quest.Phases.Count - 1);
        if (data.AmountCollected >= maxAmount)
            return;
        data.AmountCollected = (int)Math.Min(maxAmount, (long)data.AmountCollected + amount);
        MarkAsChanged();
    }

    public override void Update()
    {
        // The first event can begin up to a day after the player starts. More time can only remain if the system clock was ahead.
        if (EventTimer.FinishedTime - Now > config.TimeInSeconds + 86400)
            UpdateCalendar();
        base.Update();
    }

    public WeeklyQuestRewardState StateOf(int step) =>
        data.AmountCollected < TargetOf(step) ? WeeklyQuestRewardState.Locked
        : data.CollectedRewards.Contains(step) ? WeeklyQuestRewardState.Taken
        : WeeklyQuestRewardState.Available;

    public void TakeReward(int step)
    {
        if (StateOf(step) != WeeklyQuestRewardState.Available)
            return;
        data.CollectedRewards.Add(step);
        rewards.Enqueue(quest.Phases[step].RewardData);
        MarkAsChanged();
    }

    static StatisticType? StatisticOf(WeeklyQuestType type) => type switch
    {
        WeeklyQuestType.GET_AVATAR_SHARDS => StatisticType.CollectAvatarShard,
        WeeklyQuestType.WIN_BATTLES => StatisticType.WonMainRaidBattle,
        WeeklyQuestType.TRAIN_AVATARS => StatisticType.UpgradeMinion,
        WeeklyQuestType.UPGRADE_BUILDINGS => StatisticType.UpgradeDungeon,
        WeeklyQuestType.GET_ARTEFACTS => StatisticType.CollectArtefact,
        WeeklyQuestType.KILL_MINIONS => StatisticType.KiledMinion,
        WeeklyQuestType.TAVERN_MISSIONS => StatisticType.CompleteTavernMission,
        WeeklyQuestType.DEAL_DAMAGE => StatisticType.CausedDamage,
        _ => null,
    };

    void UpdateCalendar()
    {
        calendar.Update(Now);
        quest = config.Quests[data.LastEventIndex % config.Quests.Count];
        trackedStatistic = calendar.IsEventActive ? StatisticOf(quest.Type) : null;
        EventTimer.Init(calendar.FinishedTime);
        MarkAsChanged();
    }

    protected override bool IsAnyRewardAvailable()
    {
        for (var step = 0; step < quest.Phases.Count; step++)
            if (StateOf(step) == WeeklyQuestRewardState.Available)
                return true;
        return false;
    }
}

public enum WeeklyQuestState
{
    QuestInactiveButRewardsAvailable,
    QuestInactive,
    QuestActive,
}

public enum WeeklyQuestRewardState
{
    Locked,
    Available,
    Taken,
}
