namespace Brindlefog;

/// <summary>
/// A mission on the tavern's board: offered, then started, finished and claimed. Its minions are busy from the start until
/// the reward is claimed. Changes the saved data in place.
/// </summary>
public sealed class TavernMission : ViewModel
{
    readonly MissionDifficultyConfig difficulty;
    readonly TavernMissionData data;
    readonly Func<DateTime> getNow;
    readonly Avatars avatars;

    public TavernMission(MissionDifficultyConfig difficulty, TavernMissionData data, Func<DateTime> getNow, Avatars avatars)
    {
        (this.difficulty, this.data, this.getNow, this.avatars) = (difficulty, data, getNow, avatars);
        Duration = TimeSpan.FromSeconds(difficulty.Duration);
        Slots = [.. data.Requirements.Select(slotData => own(new MissionRequirementSlot(slotData)))];
        foreach (var (slot, slotData) in Slots.Zip(data.Requirements))
        {
            if (avatars.AllAvatars.FirstOrDefault(minion => minion.Id == slotData.AvatarId) is { } minion)
                slot.AddAvatar(minion);
            observe(slot, CheckRequirements, nameof(MissionRequirementSlot.Avatar));
        }
        // A mission can also have no slots.
        CheckRequirements();
        if (!IsStarted)
            return;
        SetBusy(true);
        UpdateTime();
    }

    /// <summary>Different for every mission, even if both have the same template.</summary>
    public string Id => data.Id;

    public int ConfigId => data.ConfigId;

    public MissionDifficulty Difficulty => difficulty.Difficulty;

    /// <summary>The place on the board, from 0.</summary>
    public int Slot => data.Slot;

    public string Title => data.Title;

    public string Description => data.Description;

    public IReadOnlyList<RewardCurrencyConfig> Rewards => data.Rewards;

    public IReadOnlyList<MissionRequirementSlot> Slots { get; }

    public TimeSpan Duration { get; }

    /// <summary>In diamonds.</summary>
    public int FinishCost => difficulty.FinishCost;

    public bool IsStarted
    {
        get => data.IsStarted;
        private set => setProperty(() => data.IsStarted, isStarted => data.IsStarted = isStarted, value);
    }

    public bool IsFinished
    {
        get => data.IsFinished;
        private set => setProperty(() => data.IsFinished, isFinished => data.IsFinished = isFinished, value);
    }

    public bool IsClaimed
    {
        get => data.IsClaimed;
        private set => setProperty(() => data.IsClaimed, isClaimed => data.IsClaimed = isClaimed, value);
    }

    public TimeSpan RemainingDuration { get; private set => setProperty(ref field, value); }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set => setProperty(ref field, value); }

    public bool HasAllRequirementsFulfilled { get; private set => setProperty(ref field, value); }

    /// <summary>The minions that are chosen, or away.</summary>
    public IEnumerable<IAvatar> Party => Slots.Select(slot => slot.Avatar).OfType<IAvatar>();

    /// <summary>
    /// Sends the minions away, and removes them from all squads. Does nothing while a slot is free or one of them is busy.
    /// </summary>
    public void Start()
    {
        if (IsStarted || !HasAllRequirementsFulfilled || Party.Any(minion => !minion.IsAvailable))
            return;
        data.StartDate = getNow();
        SetBusy(true);
        avatars.RemoveFromAllSquads(Party);
        IsStarted = true;
        UpdateTime();
    }

    /// <summary>Call this after the price was paid.</summary>
    public void Finish()
    {
        if (IsStarted)
            IsFinished = true;
    }

    /// <summary>Releases the minions. The tavern then gives the reward. Does nothing if the mission has been replaced.</summary>
    public void Claim()
    {
        if (!IsFinished || IsClaimed || IsDisposed)
            return;
        Release();
        IsClaimed = true;
    }

    /// <summary>Makes the minions available for other work.</summary>
    public void Release() => SetBusy(false);

    public void CancelAssignments()
    {
        foreach (var slot in Slots)
            slot.RemoveAvatar();
    }

    public void Update()
    {
        if (!IsStarted || IsFinished)
            return;
        UpdateTime();
        if (RemainingDuration <= TimeSpan.Zero)
            IsFinished = true;
    }

    /// <summary>False for a minion that is chosen already.</summary>
    public bool IsValidMinionForAnyEmptySlot(IAvatar minion) => !Party.Contains(minion) && Slots.Any(slot => slot.IsEmpty && slot.Accepts(minion));

    void CheckRequirements() => HasAllRequirementsFulfilled = Slots.All(slot => !slot.IsEmpty);

    void UpdateTime()
    {
        var now = getNow();
        data.StartDate = ClockCorrection.ClampStart(data.StartDate, now);
        RemainingDuration = ClockCorrection.GetRemaining(data.StartDate + Duration, now);
        Progress = Duration > TimeSpan.Zero ? 1 - (float)(RemainingDuration / Duration) : 1;
    }

    void SetBusy(bool isBusy)
    {
        foreach (var minion in Party)
            minion.IsOnAMission = isBusy;
    }
}
