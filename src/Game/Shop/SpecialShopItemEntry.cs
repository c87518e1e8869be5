namespace Brindlefog;

/// <summary>Base for everything in the shop that has a timer.</summary>
public abstract class SpecialShopItemEntry : ViewModel
{
    readonly TimeSpan longest;
    readonly Func<DateTime> getNow;

    /// <param name="longest">The whole time that it runs.</param>
    protected SpecialShopItemEntry(SpecialShopItemData data, TimeSpan longest, Func<DateTime> getNow)
    {
        (Data, this.longest, this.getNow) = (data, longest, getNow);
        Update();
    }

    public SpecialShopItemData Data { get; }

    public TimeSpan RemainingOfferDuration { get; private set => setProperty(ref field, value); }

    public bool IsExpired { get; private set => setProperty(ref field, value); }

    public void Update()
    {
        // The system clock was ahead when this began.
        if (Data.ExpirationDate - getNow() > longest)
            Restart();
        RemainingOfferDuration = ClockCorrection.GetRemaining(Data.ExpirationDate, getNow());
        IsExpired = RemainingOfferDuration == TimeSpan.Zero;
    }

    protected void Restart() => Data.ExpirationDate = getNow() + longest;
}
