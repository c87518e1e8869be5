namespace Brindlefog;

/// <summary>A screen with a short animation when a reward is taken. The popup with the reward waits until it is over.</summary>
public abstract class PrizeScreenVM : ViewModel, IUninterruptibleScreen
{
    /// <summary>Milliseconds until the popup may open.</summary>
    const double Moment = 600;

    int celebrations;

    public bool IsUninterruptible => celebrations > 0;

    protected void Celebrate()
    {
        celebrations++;
        runDelayed(() => celebrations--, Moment);
    }
}
