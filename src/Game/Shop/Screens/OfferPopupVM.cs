namespace Brindlefog;

/// <summary>One offer, brought to the player by the keeper himself.</summary>
public abstract class OfferPopupVM(IViews views) : ViewModel
{
    public ShopDude.VM ShopDude { get; } = new();

    /// <summary>What is on sale: exactly that is bought.</summary>
    public abstract SpecialShopItemUI.VM Offer { get; protected set; }

    protected IViews Views => views;

    public virtual void Purchase() => Offer.Purchase();

    public override void Close() => views.NavigateBack(this);

    protected override void onDispose()
    {
        Offer.Dispose();
        ShopDude.Dispose();
    }
}
