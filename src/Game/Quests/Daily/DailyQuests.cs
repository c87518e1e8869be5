namespace Brindlefog;

/// <summary>
/// Six quests a day with a reward each, and a reward for the whole list that grows with each day in a row. Days begin at the same
/// time all over the world.
/// </summary>
public sealed class DailyQuests : RewardedQuests
{
    public const int QuestsPerDay = 6;

    /// <summary>In seconds.</summary>
    public const int DAY_DURATION = 86400;

    /// <summary>Number of days in a row after which the rewards start again.</summary>
    public const int Tiers = 7;

    /// <summary>The reward for the whole list can only be taken after those of the first four quests.</summary>
    const int QuestRewardsBeforeCompletionReward = 4;

    readonly DailyQuestsConfig config;
    readonly DailyQuestsData data;
    readonly Func<DateTime> getNow;
    readonly Rewards rewards;
    readonly Raids raids;
    readonly RandomGenerator random;
    DailyQuest[] quests = [];

    /// <param name="getNow">The game's clock, in UTC.</param>
    public DailyQuests(DailyQuestsConfig config, DailyQuestsData data, Func<DateTime> getNow, Rewards rewards, Raids raids, RandomGenerator random)
        : base(getNow)
    {
        (this.config, this.data, this.getNow, this.rewards, this.raids, this.random) = (config, data, getNow, rewards, raids, random);
        var isFirstDay = data.CurrentDayEndTime <= 0;
        if (isFirstDay)
            data.CreatedAt = Now;
        var isDayOver = data.CurrentDayEndTime <= Now;
        if (isDayOver)
            StartDay();
        else
            EventTimer.Init(data.CurrentDayEndTime);
        if (isFirstDay)
            SetQuests(config.StarterDailyQuests);
        else if (isDayOver || !HasValidQuests())
            SetQuests(DrawQuests());
        else
            UpdateQuests();
        EventTimer.OnEventOver += StartNextDay;
        HasRewardsAvailable = IsAnyRewardAvailable();
    }

    public IReadOnlyList<DailyQuest> ActiveQuests => quests;

    /// <summary>In the order of the quests.</summary>
    public IReadOnlyList<RewardConfig> QuestRewards => data.ActiveQuestReward?.QuestRewards ?? [];

    /// <summary>One for each day in a row.</summary>
    public IReadOnlyList<RewardConfig> CompletionRewards => IsFirstWeek ? config.RewardConfig.StarterCompletionRewards : config.RewardConfig.CompletionRewards;

    /// <summary>Index of today's reward.</summary>
    public int CompletionRewardTier => data.CompletionRewardTier;

    public bool IsFirstWeek => data.CreatedAt + 7 * DAY_DURATION >= BeginOfDay;

    public DailyQuestTag CurrentThemeDay => config.ThemeDays.ElementAtOrDefault((int)GameTime.FromUnixTimeStamp(BeginOfDay).DayOfWeek);

    public bool AreAllQuestsCompleted => quests.Length > 0 && Array.TrueForAll(quests, quest => quest.IsCompleted);

    /// <summary>The theme, the first week and the days in a row are calculated for this time, so that they only change with the list.</summary>
    double BeginOfDay => data.CurrentDayEndTime - DAY_DURATION;

    /// <summary>Midnight (UTC) of the day that the list belongs to, which can be yesterday.</summary>
    double DayOfList => Math.Floor(BeginOfDay / DAY_DURATION) * DAY_DURATION;

    /// <summary>Called for every hit in a fight. Subscribers are only notified in the next <see cref="Update"/>.</summary>
    public void Track(StatisticType statistic, int amount)
    {
        foreach (var quest in quests)
        {
            if (quest.Track(statistic, amount))
                MarkAsChanged();
        }
    }

    public override void Update()
    {
        // More than a whole day can only remain if the system clock was ahead when it began.
        if (data.CurrentDayEndTime - Now > Math.Max(DAY_DURATION, config.MinimumStartDayDuration))
            StartDay();
        base.Update();
    }

    /// <param name="index">Index of the quest.</param>
    public DailyQuestRewardState StateOf(int index) =>
        !quests[index].IsCompleted ? DailyQuestRewardState.NotAvailable
        : data.RewardsTaken[index] ? DailyQuestRewardState.Taken
        : DailyQuestRewardState.Available;

    /// <param name="tier">Index of the day in a row.</param>
    public DailyQuestRewardState StateOfDay(int tier)
    {
        if (tier != CompletionRewardTier)
            return tier < CompletionRewardTier ? DailyQuestRewardState.Taken : DailyQuestRewardState.NotAvailable;
        return data.RewardsTaken[^1] ? DailyQuestRewardState.Taken
            : AreAllQuestsCompleted && data.RewardsTaken.Take(QuestRewardsBeforeCompletionReward).All(isTaken => isTaken) ? DailyQuestRewardState.Available
            : DailyQuestRewardState.NotAvailable;
    }

    public void ClaimQuestReward(int index)
    {
        if (StateOf(index) != DailyQuestRewardState.Available)
            return;
        data.RewardsTaken[index] = true;
        Pay(QuestRewards[index]);
    }

    /// <summary>Takes today's reward for the whole list.</summary>
    public void ClaimCompletionReward()
    {
        if (StateOfDay(CompletionRewardTier) != DailyQuestRewardState.Available)
            return;
        data.RewardsTaken[^1] = true;
        (data.LastCompletionRewardCollectedDay, data.LastCollectedTier) = (DayOfList, CompletionRewardTier);
        Pay(CompletionRewards[CompletionRewardTier]);
    }

    /// <summary>For developers: draws another list.</summary>
    public void Regenerate() => SetQuests(DrawQuests());

    /// <summary>For developers: completes all quests of the list.</summary>
    public void UnlockDailyQuestRewards()
    {
        foreach (var quest in quests)
            Track(quest.DailyQuestType, quest.Goal);
    }

    void Pay(RewardConfig reward)
    {
        rewards.Enqueue(reward);
        MarkAsChanged();
    }

    void StartNextDay()
    {
        StartDay();
        SetQuests(DrawQuests());
    }

    void StartDay()
    {
        // The system clock may have been ahead when the player started.
        data.CreatedAt = Math.Min(data.CreatedAt, Now);
        var endOfFirstDay = Math.Max(EndOfDay(data.CreatedAt), data.CreatedAt + config.MinimumStartDayDuration);
        data.CurrentDayEndTime = endOfFirstDay > Now ? endOfFirstDay : EndOfDay(Now);
        data.CompletionRewardTier = GetTier();
        EventTimer.Init(data.CurrentDayEndTime);
    }

    /// <summary>
    /// The next day in a row, or the first. It depends on the last rewarded day, because a day can begin twice when the system
    /// clock is corrected.
    /// </summary>
    int GetTier()
    {
        var lastTier = data.LastCollectedTier ?? data.CompletionRewardTier;
        return ((DayOfList - data.LastCompletionRewardCollectedDay) / DAY_DURATION) switch
        {
            0 => lastTier,
            1 => (lastTier + 1) % Tiers,
            _ => 0,
        };
    }

    double EndOfDay(double time) => (Math.Floor((time - config.StartTimeOfDay) / DAY_DURATION) + 1) * DAY_DURATION + config.StartTimeOfDay;

    /// <summary>
    /// The guaranteed quests, then those that fit the day's theme, then others until the list is full. In the player's first week
    /// there is no theme, and only quests that require no stage are drawn.
    /// </summary>
    IReadOnlyList<DailyQuestConfig> DrawQuests()
    {
        var (isFirstWeek, theme, maxStage) = (IsFirstWeek, CurrentThemeDay, raids.MainRaid.MaxStageIndex);
        var pool = config.DailyQuestPool
            .Where(quest => quest.RequiredMaxMainRaidLevel <= (isFirstWeek ? 0 : maxStage))
            .OrderBy(quest => isFirstWeek || quest.Fits(theme) ? 0 : 1)
            .ThenBy(_ => random.Value());
        return [.. config.GuaranteedDailyQuests.Concat(pool).Take(QuestsPerDay)];
    }

    void SetQuests(IReadOnlyList<DailyQuestConfig> newQuests)
    {
        data.ActiveQuests =
        [
            .. newQuests.Select(quest => new DailyQuestData
            {
                Id = quest.Id, Statistic = quest.TargetStatistic, Goal = quest.Goal, AdditionalParameters = quest.AdditionalParams,
            }),
        ];
        data.ActiveQuestReward = config.RewardConfig;
        data.RewardsTaken = [.. new bool[newQuests.Count + 1]];
        UpdateQuests();
    }

    /// <summary>Whether the save contains a complete list.</summary>
    bool HasValidQuests() =>
        data.ActiveQuests.Count == QuestsPerDay && !data.ActiveQuests.Contains(null!) && data.ActiveQuestReward is not null
        && data.RewardsTaken.Count > QuestsPerDay;

    /// <summary>Call when the list in the save has changed.</summary>
    void UpdateQuests()
    {
        quests = [.. data.ActiveQuests.Select(quest => new DailyQuest(quest, getNow))];
        MarkAsChanged();
    }

    protected override bool IsAnyRewardAvailable()
    {
        for (var index = 0; index < quests.Length; index++)
            if (StateOf(index) == DailyQuestRewardState.Available)
                return true;
        return StateOfDay(CompletionRewardTier) == DailyQuestRewardState.Available;
    }
}

public enum DailyQuestRewardState
{
    NotAvailable,
    Available,
    Taken,
}
