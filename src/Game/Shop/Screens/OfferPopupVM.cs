namespace Brindlefog;

public abstract class OfferPopupVM(IViews views) : ViewModel
{
    public ShopDude.VM ShopDude { get; } = new();

    /// <summary>The offer on screen, which is always the one that is bought.</summary>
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
