namespace Brindlefog;

/// <summary>
/// Quests for a while, with rewards to be taken. Deeds are counted blow by blow; who looks at the list is told once a frame at
/// most, and only when something is different.
/// </summary>
/// <param name="getNow">The game's clock, in UTC.</param>
public abstract class RewardedQuests(Func<DateTime> getNow) : ViewModel
{
    bool isChanged;

    /// <summary>Something about the quests or their rewards is different.</summary>
    public event Action? OnCurrentRewardsChanged;

    /// <summary>Until these end, or until the next ones.</summary>
    public EventTimer EventTimer { get; } = new(getNow);

    public bool HasRewardsAvailable { get; protected set => setProperty(ref field, value); }

    /// <summary>Unix seconds.</summary>
    protected double Now => GameTime.ToUnixTime(getNow());

    public virtual void Update()
    {
        EventTimer.Update();
        if (!isChanged)
            return;
        isChanged = false;
        HasRewardsAvailable = IsAnyRewardAvailable();
        OnCurrentRewardsChanged?.Invoke();
    }

    protected void MarkAsChanged() => isChanged = true;

    protected abstract bool IsAnyRewardAvailable();
}
