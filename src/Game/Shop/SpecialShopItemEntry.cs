/*
 * Counts down to the expiration date kept in the saved data. Update has to be called repeatedly,
 * as it alone refreshes the remaining time and the expired state; the constructor calls it once so
 * that both are valid from the start.
 */
namespace Brindlefog;

/// <summary>Base for everything in the shop that has a timer.</summary>
public abstract class SpecialShopItemEntry : ViewModel
{
    readonly TimeSpan duration;
    readonly Func<DateTime> getNow;

    protected SpecialShopItemEntry(SpecialShopItemData data, TimeSpan duration, Func<DateTime> getNow)
    {
        (Data, this.duration, this.getNow) = (data, duration, getNow);
        Update();
    }

    public SpecialShopItemData Data { get; }

    public TimeSpan RemainingOfferDuration { get; private set => setProperty(ref field, value); }

    public bool IsExpired { get; private set => setProperty(ref field, value); }

    /// <summary>
    /// May move the saved date: with a duration of 24 hours and 30 hours left, it becomes 24 hours
    /// from now.
    /// </summary>
    public void Update()
    {
        // The system clock was ahead when this began.
        if (Data.ExpirationDate - getNow() > duration)
            Restart();
        RemainingOfferDuration = ClockCorrection.GetRemaining(Data.ExpirationDate, getNow());
        IsExpired = RemainingOfferDuration == TimeSpan.Zero;
    }

    protected void Restart() => Data.ExpirationDate = getNow() + duration;
}
