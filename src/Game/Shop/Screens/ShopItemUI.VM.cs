namespace Brindlefog;

public sealed partial class ShopItemUI
{
    public sealed class VM(CatalogueItem good, Reset reset, Avatars avatars, Currencies currencies, ShopDude.VM keeper)
        : PackageVM(good, good.PackageId, avatars, currencies, keeper)
    {
        public CatalogueItem Good => good;

        /// <summary>How much comes on top, ready to show; empty for nothing, and where the reset gives more.</summary>
        public string Discount => good.Item.Discount is > 0 and var percent && !ShowResetGoldBoostBadge ? Stringonicer.MakePercentString(percent, showPlus: true) : "";

        /// <summary>Nobody gets a second one.</summary>
        public bool IsExclusive => good is PaymentShopItem { IsExclusive: true };

        /// <summary>Whether its gold grows with what starting over has earned.</summary>
        public bool ShowResetGoldBoostBadge => good.ApplyResetGoldBonus && (reset.GoldBoost > 0 || good.Item.Discount == 0);

        public string ResetGoldBoostText => Stringonicer.MakePercentString(reset.GoldBoost, showPlus: true);
    }
}
