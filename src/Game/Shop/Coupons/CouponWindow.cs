using System.Text.RegularExpressions;

namespace Brindlefog;

/// <summary>In the settings: codes that the makers of the game hand out. A server knows what they are worth.</summary>
public sealed partial class CouponWindow() : CodePopup<CouponWindow.VM>(LC.POPUP_SETTINGS_BUTTON_COUPONS)
{
    [VMView<CouponWindow>(IsOverlay = true)]
    public sealed partial class VM : CodePopupVM
    {
        readonly CouponModule module;
        readonly Redeemer redeemer;
        bool offersSupport;

        /// <param name="module">Asks what a code is worth.</param>
        /// <param name="redeemer">Knows who can help when that is nothing.</param>
        /// <param name="views">To leave the window.</param>
        public VM(CouponModule module, Redeemer redeemer, IViews views) : base(views)
        {
            (this.module, this.redeemer) = (module, redeemer);
            CanConfirm = false;
        }

        public override string Invitation => Localizer.L(LC.COUPONS_ENTER);

        /// <summary>Whoever copies one often copies a space or a line end with it.</summary>
        string Code => InputText.Trim();

        public override void ConfirmCode()
        {
            if (offersSupport)
                redeemer.OpenTicket();
            else if (module.IsChecking)
                Tell(Localizer.L(LC.COUPONS_CHECKING));
            else
                CheckCode(Code).Forget();
        }

        /// <summary>Whoever corrects a code wants to send it again.</summary>
        protected override void onTyped()
        {
            offersSupport = false;
            ButtonText = Localizer.L(LC.PROMOCODES_REDEEM);
            CanConfirm = ControlPattern().IsMatch(Code);
        }

        [GeneratedRegex(@"^[a-zA-Z0-9]{4}-[a-zA-Z0-9]{4}-[a-zA-Z0-9]{4}\z")]
        private static partial Regex ControlPattern();

        async Task CheckCode(string code)
        {
            var coupon = await module.CheckCoupon(code);
            if (coupon is { IsValid: true })
            {
                // Its presents open over the screen below.
                Close();
                return;
            }
            if (coupon is not { IsSuccess: true })
            {
                Refuse(Localizer.L(LC.COUPONS_NO_ANSWER));
                return;
            }
            var why = coupon.Reason switch
            {
                "unknown" => Localizer.L(LC.COUPONS_UNKNOWN),
                "used" => Localizer.L(LC.COUPONS_USED),
                _ => Localizer.LocalizeFormatted(LC.COUPONS_REFUSED, coupon.Message),
            };
            offersSupport = redeemer.HasSupport && Code == code;
            if (offersSupport)
                ButtonText = Localizer.L(LC.COUPONS_SUPPORT_YES);
            Refuse(offersSupport ? why + "\n" + Localizer.L(LC.COUPONS_SUPPORT) : why);
        }
    }
}
