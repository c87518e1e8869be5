namespace Brindlefog;

public sealed partial class ShopItemUI
{
    public sealed class VM(CatalogueItem item, Reset reset, Avatars avatars, Currencies currencies, ShopDude.VM shopDude)
        : PackageVM(item, item.PackageId, avatars, currencies, shopDude)
    {
        public CatalogueItem Item => item;

        /// <summary>Percentage of extra content. Empty if there is none, or if the bonus from resets is shown instead.</summary>
        public string Discount => item.Item.Discount is > 0 and var percent && !ShowResetGoldBoostBadge
            ? Stringonicer.MakePercentString(percent, showPlus: true)
            : "";

        /// <summary>Whether it can only be bought once.</summary>
        public bool IsExclusive => item is PaymentShopItem { IsExclusive: true };

        /// <summary>Whether to show the bonus from resets. While that is 0, a discount takes its place.</summary>
        public bool ShowResetGoldBoostBadge => item.ApplyResetGoldBonus && (reset.GoldBoost > 0 || item.Item.Discount == 0);

        public string ResetGoldBoostText => Stringonicer.MakePercentString(reset.GoldBoost, showPlus: true);
    }
}
