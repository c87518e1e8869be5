namespace Brindlefog;

/// <summary>The screen of a raid: the road with its stages, and what stands in the way of a fight there.</summary>
public abstract class RaidVM : ViewModel
{
    const int NextStageCount = 3;
    const int MostPrevStages = 2;

    readonly Func<Raid> getRaid;
    readonly PropertyBinding binding;
    readonly RaidBattleStarter battles;
    AdsOfferPreBattlePopupUI.VM? offer;
    int stageOnShow;
    long? shownSecond;
    bool wasResetSinceFight;

    /// <param name="game">What it works with.</param>
    /// <param name="raidProperty">The property of the raids that holds this one.</param>
    /// <param name="getRaid">The raid at the moment.</param>
    protected RaidVM(RaidSurroundings game, string raidProperty, Func<Raid> getRaid)
    {
        Game = game;
        this.getRaid = getRaid;
        battles = own(new RaidBattleStarter(game, GoBack, GoOn));
        binding = new PropertyBinding()
            .Register(raidProperty, TakeUpRaid)
            .Register(nameof(Raids.NextEventName), () => NextEventRaidName = game.Raids.NextEventName)
            .Register(nameof(Raids.RemainingEventRaidTimeInSeconds), UpdateTimers)
            .Register(nameof(Raids.RemainingEventRaidResetTimeInSeconds), UpdateTimers)
            .Register(nameof(Raid.CurrentStageIndex), OnStageChanged)
            .Register(nameof(Raid.MaxStageIndex), UpdatePortalButton)
            .Register(nameof(Raid.IsFinished), OnFinishedChanged)
            .Register(nameof(Currencies.Portals), UpdatePortalText)
            .Register(nameof(AdBonus.IsActive), ShowStages)
            .Bind(game.Raids)
            .Bind(game.Currencies)
            .Bind(game.Ads.RewardBonus);
        TakeUpRaid();
        UpdatePortalText();
        follow(battles, its => CurrentBattle = its.CurrentBattle);
    }

    /// <summary>The raid on show.</summary>
    public Raid Raid { get; private set => setProperty(ref field, value); } = null!;

    /// <summary>A key of the texts.</summary>
    public string Name { get; private set => setProperty(ref field, value); } = "";

    public RaidStageUI.VM CurrentRaidStageViewModel { get; private set => setProperty(ref field, value); } = null!;

    public IReadOnlyList<RaidStageUI.VM> NextRaidStageViewModels { get; private set => setProperty(ref field, value); } = [];

    /// <summary>How many won stages are to be seen behind the squad.</summary>
    public int PrevStagesVisible { get; private set => setProperty(ref field, value); }

    public bool IsPortalButtonVisible { get; private set => setProperty(ref field, value); }

    public string PortalText { get; private set => setProperty(ref field, value); } = "";

    public UsePortalView.VM UsePortalViewModel { get; private set => setProperty(ref field, value); } = null!;

    public bool IsRaidFinished { get; private set => setProperty(ref field, value); }

    /// <summary>Whether the next event announces itself.</summary>
    public bool IsTeaserVisible { get; private set => setProperty(ref field, value); }

    /// <summary>A key of the texts.</summary>
    public string? NextEventRaidName { get; private set => setProperty(ref field, value); }

    public bool IsTimerVisible { get; private set => setProperty(ref field, value); }

    public string ResetEventTimerText { get; private set => setProperty(ref field, value); } = "";

    public string TeaserTimerText { get; private set => setProperty(ref field, value); } = "";

    /// <summary>The last result on the screen.</summary>
    public BattleResultUIVM? CurrentBattleResult => battles.CurrentResult;

    /// <summary>The running or the last fight.</summary>
    public Battle? CurrentBattle { get; private set => setProperty(ref field, value); }

    public bool IsInBattle => CurrentBattle is { IsStarted: true, IsOver: false };

    public float CurrentProgress => Raid.CurrentProgress;

    /// <summary>Who has never been further than now needs no record.</summary>
    public virtual string ProgressText => Raid.CurrentProgress < Raid.MaxProgress
        ? Localizer.LocalizeFormatted(LC.RAID_PROGRESS, Percent(Raid.CurrentProgress), Raid.MaxStageIndex, Percent(Raid.MaxProgress))
        : Localizer.LocalizeFormatted(LC.RAID_PROGRESS_SO_FAR, Percent(Raid.CurrentProgress));

    public Backgrounds Background => Raid.CurrentStage.Background;

    /// <summary>The index of the squad that goes to raids, and who belongs to it.</summary>
    public int SquadIndex => Game.Avatars.RaidSquadIndex;

    public IReadOnlyList<IAvatar> Squad => [.. Game.Avatars.RaidAvatars];

    /// <summary>Whether somebody looks at it, or at something above it.</summary>
    protected bool IsShown { get; private set; }

    protected RaidSurroundings Game { get; }

    protected IViews Views => Game.Views;

    /// <summary>Fights the current stage.</summary>
    public void StartBattle() => CurrentRaidStageViewModel.StartBattle();

    /// <summary>Nobody is left on the road, and somebody wonders.</summary>
    public void LookForMore()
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

    /// <summary>The squad, and what a win pays, can have changed meanwhile.</summary>
    public override void Resume()
    {
        IsShown = true;
        shownSecond = null;
        UpdateTimers();
        ShowStages();
        onPropertyChanged(nameof(Squad));
    }

    public override void Pause() => IsShown = false;

    /// <summary>Somebody wants to fight in a raid that is over. True when that is answered and nobody fights.</summary>
    protected virtual bool onRaidFinished() => false;

    /// <summary>Somebody wants to go on, but the raid has begun again since the last fight.</summary>
    protected virtual bool onRaidReset() => false;

    /// <summary>Somebody wants to go on, but there is another raid now.</summary>
    protected virtual bool onNewRaid() => false;

    protected abstract BattleRewards GetRewardsForVictory(Raid raid, RaidStage stage);

    protected abstract BattleRewards GetRewardsForDefeat(Raid raid, RaidStage stage);

    protected virtual void onBattleFinished(Raid raid, RaidStage stage, bool playerIsWinner) { }

    /// <summary>Points of stages that were jumped over.</summary>
    protected virtual void onScoreSkipped(float score) { }

    protected override void onDispose()
    {
        binding.Free(Game.Raids).Free(Game.Currencies).Free(Game.Ads.RewardBonus).Free(Raid);
        DisposeStages();
        UsePortalViewModel.Dispose();
        offer?.Dispose();
    }

    void TakeUpRaid()
    {
        binding.Free(Raid);
        Raid = getRaid();
        binding.Bind(Raid);
        stageOnShow = Raid.CurrentStageIndex;
        wasResetSinceFight = false;

        // A portal into the old raid leads nowhere any more.
        UsePortalViewModel?.Close();
        UsePortalViewModel?.Dispose();
        UsePortalViewModel = new(Raid, Game, onScoreSkipped);
        ShowStages();
        Name = Raid.Name;
        NextEventRaidName = Game.Raids.NextEventName;
        IsTeaserVisible = Raid.IsEventRaid;
        IsRaidFinished = Raid.IsFinished;
        UpdatePortalButton();
        UpdateTimers();
    }

    void OnStageChanged()
    {
        wasResetSinceFight |= Raid.CurrentStageIndex < stageOnShow;
        stageOnShow = Raid.CurrentStageIndex;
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
        var before = (CurrentRaidStageViewModel, NextRaidStageViewModels);
        var index = Raid.CurrentStageIndex;
        var current = Card(Raid.CurrentStage);
        NextRaidStageViewModels = [.. Raid.Stages.Skip(index + 1).Take(NextStageCount).Select(Card)];
        PrevStagesVisible = Math.Min(index, MostPrevStages);
        CurrentRaidStageViewModel = current;
        Dispose(before.CurrentRaidStageViewModel, before.NextRaidStageViewModels);

        RaidStageUI.VM Card(RaidStage stage)
        {
            var raid = Raid;
            return new(stage, raid.MaxStageIndex, GetRewardsForVictory(raid, stage), Game.Rewards, () => Run(raid, stage));
        }
    }

    void DisposeStages() => Dispose(CurrentRaidStageViewModel, NextRaidStageViewModels);

    /// <summary>As a float, 0.53 times 100 is a little less than 53.</summary>
    static int Percent(float part) => (int)((decimal)part * 100);

    static void Dispose(RaidStageUI.VM? current, IEnumerable<RaidStageUI.VM> next)
    {
        current?.Dispose();
        foreach (var stage in next)
            stage.Dispose();
    }

    void UpdatePortalButton() => IsPortalButtonVisible = Raid.CanPortal;

    void UpdatePortalText() => PortalText = Stringonicer.MakeFancyNumberString(Game.Currencies.Portals);

    /// <summary>Called in every frame of the game, for what changes once a second and is seldom seen.</summary>
    void UpdateTimers()
    {
        var untilReset = Game.Raids.RemainingEventRaidResetTimeInSeconds;
        if (!IsShown || !Raid.IsEventRaid || shownSecond == (long)untilReset)
            return;
        shownSecond = (long)untilReset;
        IsTimerVisible = untilReset > 0;
        if (IsTimerVisible)
            ResetEventTimerText = Localizer.LocalizeFormatted(LC.RAID_LABEL_RESET_TIME, Stringonicer.FormatTimerUnit(untilReset));
        TeaserTimerText = Stringonicer.FormatTimerUnit(Game.Raids.RemainingEventRaidTimeInSeconds);
    }

    /// <param name="wasOffered">The player has heard of the boosts that are to be had, and the fight begins.</param>
    void Run(Raid raid, RaidStage stage, bool wasOffered = false)
    {
        // A press can come a moment too late for the raid that it was meant for.
        if (raid != Raid || (raid.IsFinished && onRaidFinished()))
            return;
        if (Squad.Count == 0)
        {
            Game.AskForSquad();
            return;
        }
        if (!wasOffered && Game.Ads.ShouldShowPreBattlePopup)
        {
            offer?.Dispose();
            Views.NavigateTo(offer = new(Game.Ads, Game.Currencies, Views, () => Run(raid, stage, wasOffered: true)));
            return;
        }
        if (!wasOffered)
            Game.Ads.DecreasePreBattlePopupCooldown();
        wasResetSinceFight = false;
        battles.StartBattle(raid, stage, GetRewardsForVictory(raid, stage), GetRewardsForDefeat(raid, stage), isWon => onBattleFinished(raid, stage, isWon));
    }

    /// <param name="fought">The raid of the fight that is over.</param>
    void GoOn(Raid fought)
    {
        GoBack();
        if (fought != Raid ? onNewRaid() : wasResetSinceFight && onRaidReset())
            return;
        Run(Raid, Raid.CurrentStage);
    }

    void GoBack() => Views.NavigateBack(GetType());
}
