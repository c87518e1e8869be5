namespace Brindlefog;

/// <summary>
/// Every other week one kind of deed is counted, in steps with a reward each. What was reached can still be taken in the pause;
/// the next event begins from nothing.
/// </summary>
public sealed class WeeklyQuests : ViewModel
{
    /// <summary>Each event has so many.</summary>
    public const int Steps = 5;

    readonly WeeklyQuestsConfig config;
    readonly WeeklyQuestData data;
    readonly Func<DateTime> getNow;
    readonly Rewards rewards;
    readonly WeeklyCalendar calendar;
    WeeklyQuestConfig quest = new();
    StatisticType? tracked;
    bool isChanged;

    /// <param name="getNow">The game's clock, in UTC.</param>
    public WeeklyQuests(WeeklyQuestsConfig config, WeeklyQuestData data, Func<DateTime> getNow, Rewards rewards)
    {
        (this.config, this.data, this.getNow, this.rewards) = (config, data, getNow, rewards);
        calendar = new(config, data);
        EventTimer = new(getNow);
        EventTimer.OnEventOver += Turn;
        if (config.Quests.Count > 0)
            Turn();
        HasRewardsAvailable = IsAnyRewardAvailable();
    }

    /// <summary>Something about the quest or its rewards is different: once a frame at most.</summary>
    public event Action? OnCurrentRewardsChanged;

    /// <summary>Until the event ends, or until the next one.</summary>
    public EventTimer EventTimer { get; }

    public WeeklyQuestState State =>
        tracked is not null ? WeeklyQuestState.QuestActive : IsAnyRewardAvailable() ? WeeklyQuestState.QuestInactiveButRewardsAvailable : WeeklyQuestState.QuestInactive;

    /// <summary>That of the last event, also in the pause after it.</summary>
    public WeeklyQuestType CurrentQuestType => quest.Phases.Count > 0 ? quest.Type : WeeklyQuestType.NONE;

    public IReadOnlyList<WeeklyQuestPhaseConfig> Phases => quest.Phases;

    public int CurrentAmount => data.AmountCollected;

    public bool HasRewardsAvailable { get; private set => setProperty(ref field, value); }

    double Now => GameTime.ToUnixTime(getNow());

    /// <summary>How much must be done for this step and all before it.</summary>
    public int TargetOf(int phase)
    {
        var target = 0L;
        for (var i = 0; i <= phase; i++)
            target += quest.Phases[i].Amount;
        return (int)Math.Min(int.MaxValue, target);
    }

    /// <summary>Listens to the feed, blow by blow: who looks is told in the next <see cref="Update"/>.</summary>
    public void Track(StatisticType statistic, int amount)
    {
        if (statistic != tracked)
            return;
        var most = TargetOf(quest.Phases.Count - 1);
        if (data.AmountCollected >= most)
            return;
        data.AmountCollected = (int)Math.Min(most, (long)data.AmountCollected + amount);
        isChanged = true;
    }

    public void Update()
    {
        // The clock stood ahead when this began.
        if (EventTimer.FinishedTime - Now > config.TimeInSeconds + 86400)
            Turn();
        EventTimer.Update();
        if (!isChanged)
            return;
        isChanged = false;
        HasRewardsAvailable = IsAnyRewardAvailable();
        OnCurrentRewardsChanged?.Invoke();
    }

    public WeeklyQuestRewardState StateOf(int phase) =>
        data.AmountCollected < TargetOf(phase) ? WeeklyQuestRewardState.Locked
        : data.RewardCollected.Contains(phase) ? WeeklyQuestRewardState.Taken
        : WeeklyQuestRewardState.Available;

    public void TakeReward(int phase)
    {
        if (StateOf(phase) != WeeklyQuestRewardState.Available)
            return;
        data.RewardCollected.Add(phase);
        rewards.Enqueue(quest.Phases[phase].RewardData);
        isChanged = true;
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

    void Turn()
    {
        calendar.Turn(Now);
        quest = config.Quests[data.LastEventIndex % config.Quests.Count];
        tracked = calendar.IsEventActive ? StatisticOf(quest.Type) : null;
        EventTimer.Init(calendar.FinishedTime);
        isChanged = true;
    }

    bool IsAnyRewardAvailable()
    {
        for (var phase = 0; phase < quest.Phases.Count; phase++)
            if (StateOf(phase) == WeeklyQuestRewardState.Available)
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
