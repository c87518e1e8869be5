namespace Brindlefog;

/// <summary>
/// One note on the tavern's board: offered, then under way, then finished, at last claimed. Whoever is on it is busy from the
/// start until the reward is claimed. Changes go into the saved record at once.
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
        Slots = [.. data.Requirements.Select(chair => own(new MissionRequirementSlot(chair)))];
        foreach (var (slot, chair) in Slots.Zip(data.Requirements))
        {
            if (avatars.AllAvatars.FirstOrDefault(minion => minion.Id == chair.AvatarId) is { } minion)
                slot.AddAvatar(minion);
            follow(slot, its => HasAllRequirementsFulfilled = its.Avatar is not null && Slots.All(each => !each.IsEmpty));
        }
        HasAllRequirementsFulfilled = Slots.All(slot => !slot.IsEmpty);
        if (!IsStarted)
            return;
        SetBusy(true);
        UpdateTime();
    }

    /// <summary>No other mission ever has the same.</summary>
    public string Id => data.Id;

    public int ConfigId => data.ConfigId;

    public MissionDifficulty Difficulty => difficulty.Difficulty;

    /// <summary>The place on the board.</summary>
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

    /// <summary>Nobody is missing.</summary>
    public bool HasAllRequirementsFulfilled { get; private set => setProperty(ref field, value); }

    /// <summary>Those who are chosen, or away.</summary>
    public IEnumerable<IAvatar> Party => Slots.Select(slot => slot.Avatar).OfType<IAvatar>();

    /// <summary>Sends them off, out of all their squads. Nothing happens while a chair is free or somebody has other work.</summary>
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

    /// <summary>Whoever calls this has been paid.</summary>
    public void Finish()
    {
        if (IsStarted)
            IsFinished = true;
    }

    /// <summary>They are free again, and the tavern pays; unless it has put another in the place of this one.</summary>
    public void Claim()
    {
        if (!IsFinished || IsClaimed || IsDisposed)
            return;
        Release();
        IsClaimed = true;
    }

    /// <summary>Whoever is away comes back to other work.</summary>
    public void Release() => SetBusy(false);

    /// <summary>Empties all chairs.</summary>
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

    /// <summary>Nobody sits on two chairs.</summary>
    public bool IsValidMinionForAnyEmptySlot(IAvatar minion) => !Party.Contains(minion) && Slots.Any(slot => slot.IsEmpty && slot.Accepts(minion));

    void UpdateTime()
    {
        var now = getNow();
        data.StartDate = SavedTime.Begin(data.StartDate, now);
        RemainingDuration = SavedTime.Until(data.StartDate + Duration, now);
        Progress = Duration > TimeSpan.Zero ? 1 - (float)(RemainingDuration / Duration) : 1;
    }

    void SetBusy(bool isBusy)
    {
        foreach (var minion in Party)
            minion.IsOnAMission = isBusy;
    }
}
