using System.Text.RegularExpressions;

namespace Brindlefog;

/// <summary>Opened from the settings, for codes that the coupon service knows.</summary>
public sealed partial class CouponWindow() : CodePopup<CouponWindow.VM>(LC.POPUP_SETTINGS_BUTTON_COUPONS)
{
    [VMView<CouponWindow>(IsOverlay = true)]
    public sealed partial class VM : CodePopupVM
    {
        readonly CouponModule module;
        readonly Redeemer redeemer;
        bool offersSupport;

        /// <param name="redeemer">Opens the support page when a code was refused.</param>
        public VM(CouponModule module, Redeemer redeemer, IViews views) : base(views)
        {
            (this.module, this.redeemer) = (module, redeemer);
            CanConfirm = false;
        }

        public override string Invitation => Localizer.L(LC.COUPONS_ENTER);

        /// <summary>Without the spaces and line ends that are often copied with a code.</summary>
        string Code => InputText.Trim();

        public override void ConfirmCode()
        {
            if (offersSupport)
                redeemer.OpenTicket();
            else if (module.IsChecking)
                ShowMessage(Localizer.L(LC.COUPONS_CHECKING));
            else
                CheckCode(Code).Forget();
        }

        /// <summary>After a change, the button sends the code again instead of opening the support page.</summary>
        protected override void onTyped()
        {
            offersSupport = false;
            ButtonText = Localizer.L(LC.PROMOCODES_REDEEM);
            CanConfirm = CodePattern().IsMatch(Code);
        }

        [GeneratedRegex(@"^[a-zA-Z0-9]{4}-[a-zA-Z0-9]{4}-[a-zA-Z0-9]{4}\z")]
        private static partial Regex CodePattern();

        async Task CheckCode(string code)
        {
            var coupon = await module.CheckCoupon(code);
            if (coupon is { IsValid: true })
            {
                // The rewards are shown on the screen below.
                Close();
                return;
            }
            if (coupon is not { IsSuccess: true })
            {
                Refuse(Localizer.L(LC.COUPONS_NO_ANSWER));
                return;
            }
            var reason = coupon.Reason switch
            {
                "unknown" => Localizer.L(LC.COUPONS_UNKNOWN),
                "used" => Localizer.L(LC.COUPONS_USED),
                _ => Localizer.LocalizeFormatted(LC.COUPONS_REFUSED, coupon.Message),
            };
            // Not if the player has typed another code meanwhile.
            offersSupport = redeemer.HasSupport && Code == code;
            if (offersSupport)
                ButtonText = Localizer.L(LC.COUPONS_SUPPORT_YES);
            Refuse(offersSupport ? reason + "\n" + Localizer.L(LC.COUPONS_SUPPORT) : reason);
        }
    }
}
