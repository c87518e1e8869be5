namespace Brindlefog;

public sealed partial class ShopItemUI
{
    public sealed class VM(CatalogueItem good, Reset reset, Avatars avatars, Currencies currencies, ShopDude.VM keeper)
        : PackageVM(good, good.PackageId, avatars, currencies, keeper)
    {
        public CatalogueItem Item => good;

        /// <summary>Percentage of extra content. Empty if there is none, or if the bonus from resets is shown instead.</summary>
        public string Discount => good.Item.Discount is > 0 and var percent && !ShowResetGoldBoostBadge ? Stringonicer.MakePercentString(percent, showPlus: true) : "";

        /// <summary>Whether it can only be bought once.</summary>
        public bool IsExclusive => good is PaymentShopItem { IsExclusive: true };

        /// <summary>Whether to show the bonus from resets.</summary>
        public bool ShowResetGoldBoostBadge => good.ApplyResetGoldBonus && (reset.GoldBoost > 0 || good.Item.Discount == 0);

        public string ResetGoldBoostText => Stringonicer.MakePercentString(reset.GoldBoost, showPlus: true);
    }
}
