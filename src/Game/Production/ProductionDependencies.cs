namespace Brindlefog;

/// <summary>What the screens of the dungeon and the replicator need.</summary>
/// <param name="DetailsOf">Returns a minion's detail screen. The provider disposes it.</param>
public sealed record ProductionDependencies(Features Features, Func<IAvatar, AvatarDetailedView.VM> DetailsOf, SoundManager Sound, IViews Views)
{
    public Currencies Currencies => Features.Currencies;

    /// <summary>
    /// Charges a price and saves the game. Nothing happens if a currency is short that diamonds can't replace, such as
    /// trophies.
    /// </summary>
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
