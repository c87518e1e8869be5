namespace Brindlefog;

/// <summary>What the screens of the dungeon and the replicator need.</summary>
/// <param name="DetailsOf">Returns the view model of a minion's detail screen. Don't dispose it: all screens share it.</param>
public sealed record ProductionDependencies(Features Features, Func<IAvatar, AvatarDetailedView.VM> DetailsOf, SoundManager Sound, IViews Views)
{
    public Currencies Currencies => Features.Currencies;

    /// <summary>
    /// Charges a price, then calls <paramref name="paid"/> and saves the game. If something is missing, the player can pay with diamonds
    /// instead. Nothing happens if diamonds can't replace it, as with trophies.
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
