namespace Brindlefog;

/// <summary>A screen with a short animation when a reward is taken. The popup with the reward waits until it is over.</summary>
public abstract class PrizeScreenVM : ViewModel, IUninterruptibleScreen
{
    /// <summary>Milliseconds until the popup may open.</summary>
    const double CelebrationTime = 600;

    int runningCelebrations;

    public bool IsUninterruptible => runningCelebrations > 0;

    protected void Celebrate()
    {
        runningCelebrations++;
        runDelayed(() => runningCelebrations--, CelebrationTime);
    }
}
