namespace Brindlefog;

/// <summary>
/// Base for quests with a time limit and rewards. Progress is counted at once, but subscribers are notified at most once per
/// frame, because every hit in a fight can count.
/// </summary>
/// <param name="getNow">The game's clock, in UTC.</param>
public abstract class RewardedQuests(Func<DateTime> getNow) : ViewModel
{
    bool isChanged;

    /// <summary>Raised when progress or rewards have changed.</summary>
    public event Action? OnCurrentRewardsChanged;

    /// <summary>Runs until these quests end, or until the next ones begin.</summary>
    public EventTimer EventTimer { get; } = new(getNow);

    public bool HasRewardsAvailable { get; protected set => setProperty(ref field, value); }

    /// <summary>In unix seconds.</summary>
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
