namespace Brindlefog;

/// <summary>A screen on which a seal is stamped or a medal turns when a prize is taken. The chest with the prize lets it finish.</summary>
public abstract class PrizeScreenVM : ViewModel, IUndisturbedScreen
{
    /// <summary>In milliseconds.</summary>
    const double Moment = 600;

    int celebrations;

    public bool IsUndisturbed => celebrations > 0;

    protected void Celebrate()
    {
        celebrations++;
        runDelayed(() => celebrations--, Moment);
    }
}
