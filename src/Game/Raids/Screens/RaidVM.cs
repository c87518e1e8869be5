namespace Brindlefog;

/// <summary>The screen of a raid. Checks whether a fight is possible before it starts one.</summary>
public abstract class RaidVM : ViewModel
{
    const int NextStageCount = 3;
    const int MaxPrevStages = 2;

    readonly Func<Raid> getRaid;
    readonly PropertyBinding binding;
    readonly RaidBattleStarter battles;
    AdsOfferPreBattlePopupUI.VM? offer;
    int previousStageIndex;
    long? shownSecond;
    bool wasResetSinceFight;

    /// <param name="raidProperty">The name of the property of <see cref="Raids"/> that holds this raid.</param>
    /// <param name="getRaid">Returns the current raid, which changes with each event.</param>
    protected RaidVM(RaidDependencies dependencies, string raidProperty, Func<Raid> getRaid)
    {
        Dependencies = dependencies;
        this.getRaid = getRaid;
        battles = own(new RaidBattleStarter(dependencies, GoBack, ContinueRaid));
        binding = new PropertyBinding()
            .Register(raidProperty, SwitchRaid)
            .Register(nameof(Raids.NextEventName), () => NextEventRaidName = dependencies.Raids.NextEventName)
            .Register(nameof(Raids.RemainingEventRaidTimeInSeconds), UpdateTimers)
            .Register(nameof(Raids.RemainingEventRaidResetTimeInSeconds), UpdateTimers)
            .Register(nameof(Raid.CurrentStageIndex), OnStageChanged)
            .Register(nameof(Raid.MaxStageIndex), UpdatePortalButton)
            .Register(nameof(Raid.IsFinished), OnFinishedChanged)
            .Register(nameof(Currencies.Portals), UpdatePortalText)
            .Register(nameof(AdBonus.IsActive), ShowStages)
            .Bind(dependencies.Raids)
            .Bind(dependencies.Currencies)
            .Bind(dependencies.Ads.RewardBonus);
        SwitchRaid();
        UpdatePortalText();
        observe(battles, its => CurrentBattle = its.CurrentBattle);
    }

    /// <summary>The raid that is shown.</summary>
    public Raid Raid { get; private set => setProperty(ref field, value); } = null!;

    /// <summary>A localization key.</summary>
    public string Name { get; private set => setProperty(ref field, value); } = "";

    public RaidStageUI.VM CurrentRaidStageViewModel { get; private set => setProperty(ref field, value); } = null!;

    public IReadOnlyList<RaidStageUI.VM> NextRaidStageViewModels { get; private set => setProperty(ref field, value); } = [];

    /// <summary>The number of won stages that are shown behind the squad.</summary>
    public int PrevStagesVisible { get; private set => setProperty(ref field, value); }

    public bool IsPortalButtonVisible { get; private set => setProperty(ref field, value); }

    public string PortalText { get; private set => setProperty(ref field, value); } = "";

    public UsePortalView.VM UsePortalViewModel { get; private set => setProperty(ref field, value); } = null!;

    public bool IsRaidFinished { get; private set => setProperty(ref field, value); }

    /// <summary>Whether the next event is announced.</summary>
    public bool IsTeaserVisible { get; private set => setProperty(ref field, value); }

    /// <summary>A localization key.</summary>
    public string? NextEventRaidName { get; private set => setProperty(ref field, value); }

    public bool IsTimerVisible { get; private set => setProperty(ref field, value); }

    public string ResetEventTimerText { get; private set => setProperty(ref field, value); } = "";

    public string TeaserTimerText { get; private set => setProperty(ref field, value); } = "";

    /// <summary>The last result that was shown.</summary>
    public BattleResultUIVM? CurrentBattleResult => battles.CurrentResult;

    /// <summary>The running or the last fight.</summary>
    public Battle? CurrentBattle { get; private set => setProperty(ref field, value); }

    public bool IsInBattle => CurrentBattle is { IsStarted: true, IsOver: false };

    public float CurrentProgress => Raid.CurrentProgress;

    /// <summary>Also names the furthest stage if the player has been further than now.</summary>
    public virtual string ProgressText => Raid.CurrentProgress < Raid.MaxProgress
        ? Localizer.LocalizeFormatted(LC.RAID_PROGRESS, ToPercent(Raid.CurrentProgress), Raid.MaxStageIndex, ToPercent(Raid.MaxProgress))
        : Localizer.LocalizeFormatted(LC.RAID_PROGRESS_SO_FAR, ToPercent(Raid.CurrentProgress));

    public Backgrounds Background => Raid.CurrentStage.Background;

    /// <summary>The index of the squad that fights in raids.</summary>
    public int SquadIndex => Dependencies.Avatars.RaidSquadIndex;

    public IReadOnlyList<IAvatar> Squad => [.. Dependencies.Avatars.RaidAvatars];

    /// <summary>True while this screen is visible, also under a popup.</summary>
    protected bool IsShown { get; private set; }

    protected RaidDependencies Dependencies { get; }

    protected IViews Views => Dependencies.Views;

    /// <summary>Fights the current stage.</summary>
    public void StartBattle() => CurrentRaidStageViewModel.StartBattle();

    /// <summary>Called when the player clicks the end of the road.</summary>
    public void OnRoadEndClicked()
    {
        if (Raid.IsFinished)
            onRaidFinished();
    }

    public void ShowUsePortalView()
    {
        if (Raid.CanPortal)
            Views.NavigateTo(UsePortalViewModel);
    }

    public override void Close() => Views.NavigateBack(this);

    /// <summary>The squad and the rewards may have changed.</summary>
    public override void Resume()
    {
        IsShown = true;
        shownSecond = null;
        UpdateTimers();
        ShowStages();
        onPropertyChanged(nameof(Squad));
    }

    public override void Pause() => IsShown = false;

    /// <summary>The player wants to fight in a finished raid, or clicks the end of its road. Returns true to cancel the fight.</summary>
    protected virtual bool onRaidFinished() => false;

    /// <summary>
    /// The player wants to continue, but the raid was reset since the last fight. Returns true to cancel the next fight.
    /// </summary>
    protected virtual bool onRaidReset() => false;

    /// <summary>The player wants to continue, but a new raid has begun. Returns true to cancel the next fight.</summary>
    protected virtual bool onNewRaid() => false;

    protected abstract BattleRewards GetRewardsForVictory(Raid raid, RaidStage stage);

    protected abstract BattleRewards GetRewardsForDefeat(Raid raid, RaidStage stage);

    protected virtual void onBattleFinished(Raid raid, RaidStage stage, bool playerIsWinner) { }

    /// <summary>Called with the points of skipped stages.</summary>
    protected virtual void onStagesSkipped(float score) { }

    protected override void onDispose()
    {
        binding.Free(Dependencies.Raids).Free(Dependencies.Currencies).Free(Dependencies.Ads.RewardBonus).Free(Raid);
        DisposeStages();
        UsePortalViewModel.Dispose();
        offer?.Dispose();
    }

    void SwitchRaid()
    {
        binding.Free(Raid);
        Raid = getRaid();
        binding.Bind(Raid);
        previousStageIndex = Raid.CurrentStageIndex;
        wasResetSinceFight = false;

        // The portal belongs to the old raid.
        UsePortalViewModel?.Close();
        UsePortalViewModel?.Dispose();
        UsePortalViewModel = new(Raid, Dependencies, onStagesSkipped);
        ShowStages();
        Name = Raid.Name;
        NextEventRaidName = Dependencies.Raids.NextEventName;
        IsTeaserVisible = Raid.IsEventRaid;
        IsRaidFinished = Raid.IsFinished;
        UpdatePortalButton();
        UpdateTimers();
    }

    void OnStageChanged()
    {
        wasResetSinceFight |= Raid.CurrentStageIndex < previousStageIndex;
        previousStageIndex = Raid.CurrentStageIndex;
        ShowStages();
        UpdatePortalButton();
    }

    void OnFinishedChanged()
    {
        IsRaidFinished = Raid.IsFinished;
        UpdatePortalButton();
    }

    void ShowStages()
    {
        var previous = (CurrentRaidStageViewModel, NextRaidStageViewModels);
        var index = Raid.CurrentStageIndex;
        var current = CreateStage(Raid.CurrentStage);
        NextRaidStageViewModels = [.. Raid.Stages.Skip(index + 1).Take(NextStageCount).Select(CreateStage)];
        PrevStagesVisible = Math.Min(index, MaxPrevStages);
        CurrentRaidStageViewModel = current;
        Dispose(previous.CurrentRaidStageViewModel, previous.NextRaidStageViewModels);

        RaidStageUI.VM CreateStage(RaidStage stage)
        {
            var raid = Raid;
            return new(stage, raid.MaxStageIndex, GetRewardsForVictory(raid, stage), Dependencies.Rewards, () => TryStartBattle(raid, stage));
        }
    }

    void DisposeStages() => Dispose(CurrentRaidStageViewModel, NextRaidStageViewModels);

    /// <summary>Uses decimal, because 0.53f * 100 is slightly less than 53.</summary>
    static int ToPercent(float fraction) => (int)((decimal)fraction * 100);

    static void Dispose(RaidStageUI.VM? current, IEnumerable<RaidStageUI.VM> next)
    {
        current?.Dispose();
        foreach (var stage in next)
            stage.Dispose();
    }

    void UpdatePortalButton() => IsPortalButtonVisible = Raid.CanPortal;

    void UpdatePortalText() => PortalText = Stringonicer.MakeFancyNumberString(Dependencies.Currencies.Portals);

    /// <summary>Called every frame, so it returns early unless the displayed second changes.</summary>
    void UpdateTimers()
    {
        var untilReset = Dependencies.Raids.RemainingEventRaidResetTimeInSeconds;
        if (!IsShown || !Raid.IsEventRaid || shownSecond == (long)untilReset)
            return;
        shownSecond = (long)untilReset;
        IsTimerVisible = untilReset > 0;
        if (IsTimerVisible)
            ResetEventTimerText = Localizer.LocalizeFormatted(LC.RAID_LABEL_RESET_TIME, Stringonicer.FormatTimerUnit(untilReset));
        TeaserTimerText = Stringonicer.FormatTimerUnit(Dependencies.Raids.RemainingEventRaidTimeInSeconds);
    }

    /// <param name="wasOffered">The player has already seen the offer of boosts, so start the fight.</param>
    void TryStartBattle(Raid raid, RaidStage stage, bool wasOffered = false)
    {
        // The click may have been meant for a raid that has just ended.
        if (raid != Raid || (raid.IsFinished && onRaidFinished()))
            return;
        if (Squad.Count == 0)
        {
            Dependencies.AskForSquad();
            return;
        }
        if (!wasOffered && Dependencies.Ads.ShouldShowPreBattlePopup)
        {
            offer?.Dispose();
            Views.NavigateTo(offer = new(Dependencies.Ads, Dependencies.Currencies, Views, () => TryStartBattle(raid, stage, wasOffered: true)));
            return;
        }
        if (!wasOffered)
            Dependencies.Ads.DecreasePreBattlePopupCooldown();
        wasResetSinceFight = false;
        battles.StartBattle(raid, stage, GetRewardsForVictory(raid, stage), GetRewardsForDefeat(raid, stage), isWon => onBattleFinished(raid, stage, isWon));
    }

    /// <param name="previousRaid">The raid of the last fight.</param>
    void ContinueRaid(Raid previousRaid)
    {
        GoBack();
        var isCancelled = previousRaid == Raid ? wasResetSinceFight && onRaidReset() : onNewRaid();
        if (!isCancelled)
            TryStartBattle(Raid, Raid.CurrentStage);
    }

    void GoBack() => Views.NavigateBack(GetType());
}
