namespace Brindlefog;

/// <summary>What the screens of all places of work need, and where they lead.</summary>
/// <param name="DetailsOf">The screen of each minion, kept by whoever made it.</param>
public sealed record ProductionSurroundings(Features Features, Func<IAvatar, AvatarDetailedView.VM> DetailsOf, SoundManager Sound, IViews Views)
{
    public Currencies Currencies => Features.Currencies;

    /// <summary>Pays for something that may be paid in trophies, which nothing replaces: then the price is red, and nothing happens.</summary>
    public void Pay(CurrencyData price, Action paid)
    {
        if (!Currencies.Has(price) && !Currencies.CanConvertMissingCurrencyToDiamonds(price))
            return;
        Currencies.Remove(price, isPaid =>
        {
            if (!isPaid)
                return;
            paid();
            Features.RequestSave();
        });
    }
}
