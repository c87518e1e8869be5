/*
 * Lets the player type a code and redeems it at once, without waiting for a server. The view model
 * hands the text to PromoCodes, which checks it and enqueues the reward. The result then decides
 * between a celebration by the shopkeeper and a refusal with its reason.
 */
namespace Brindlefog;

/// <summary>Opened from the shop, for codes that come with the game.</summary>
public sealed class PromoCodesUI() : CodePopup<PromoCodesUI.VM>(LC.PROMOCODES_HEADER)
{
    [VMView<PromoCodesUI>(IsOverlay = true)]
    public sealed class VM(IViews views, PromoCodes promoCodes) : CodePopupVM(views)
    {
        public override string Invitation => Localizer.L(LC.PROMOCODES_TOP_DESCRIPTION);

        public override void ConfirmCode()
        {
            // The raw text is enough, because RedeemPromoCode trims it and ignores case.
            switch (promoCodes.RedeemPromoCode(InputText))
            {
                case PromoCodeResult.Valid:
                    // Emptied because confirming the same text again would give
                    // ErrorCodeAlreadyUsed.
                    InputText = "";
                    ShowMessage(Localizer.L(LC.PROMOCODES_BOTTOM_DESCRIPTION));
                    ShopDude.Say(Localizer.L(LC.PROMOCODES_SPEECHBUBBLE), ShopDudePicture.Mood.Welcome);
                    ShopDude.Rejoice();
                    break;
                case PromoCodeResult.ErrorCodeNotFound:
                    Refuse(Localizer.L(LC.PROMOCODES_ERROR_NOT_FOUND));
                    break;
                case PromoCodeResult.ErrorCodeExpired:
                    Refuse(Localizer.L(LC.PROMOCODES_ERROR_EXPIRED));
                    break;
                case PromoCodeResult.ErrorCodeAlreadyUsed:
                    Refuse(Localizer.L(LC.PROMOCODES_ERROR_ALREADY_USED));
                    break;
            }
        }
    }
}
