/*
 * Shows one of three layouts, chosen by whether ad-free time is running and whether there is a
 * shop. The view model observes the ads, turns the remaining duration into text and passes on the
 * request to open the shop, and the view switches its four elements from that. FreeAdTimeChip uses
 * the same view model but takes the bare time.
 */
namespace Brindlefog;

/// <summary>The remaining ad-free time, or a button that leads to the shop that sells it.</summary>
public sealed class FreeAdTimeUI : View<FreeAdTimeUI.VM>
{
    readonly DynamicFont timerText = new(FontStyle.Value) { FontSize = 34, Shrinks = true, Grow = 1 };
    readonly DynamicFont premiumHint = new(FontStyle.DescriptionLight, LC.ADS_DESCRIPTION_REMOVE) { Grow = 1 };
    readonly Icon icon = new("quiet", 84);
    readonly TextButton shopButton;

    public FreeAdTimeUI()
    {
        Add(new Plate(16)
        {
            Children =
            [
                new Row(18)
                {
                    Children =
                    [
                        icon, timerText, premiumHint,
                        (shopButton = new TextButton(ButtonColor.Blue, LC.ADS_GOTO, () => ViewModel.OpenAdFreeShop())
                        {
                            Size = new(216, 88), TextSize = 28, Sound = ButtonSFX.SoundType.Open,
                        }),
                    ],
                },
            ],
        });
        Observe(vm => timerText.Text = vm.TimerText);
        Observe(vm => timerText.Active = vm.IsAdFreeActive);
        Observe(vm => premiumHint.Active = !vm.IsAdFreeActive);
        // Beside the button there is no space for the icon.
        Observe(vm => shopButton.Active = !vm.IsAdFreeActive && vm.HasShop);
        // While ad-free time runs, icon and timer show. Without it, hint and button show if there
        // is a shop, or icon and hint if there is none.
        Observe(vm => icon.Active = vm.IsAdFreeActive || !vm.HasShop);
    }

    public sealed class VM : ViewModel
    {
        readonly Ads ads;

        public VM(Ads ads)
        {
            this.ads = ads;
            observe(ads, its => IsAdFreeActive = its.IsAdsFreeActive);
            // Runs apart from the flag, so a text is set even when no ad-free time is active. The
            // views then hide it through IsAdFreeActive.
            observe(ads, its => ShowTime(its.RemainingAdsFreeDuration, its.IsAdsFreeForever));
        }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Only the remaining time, without the words around it.</summary>
        public string Time { get; private set => setProperty(ref field, value); } = "";

        public bool IsAdFreeActive { get; private set => setProperty(ref field, value); }

        public bool HasShop => ads.HasShop;

        public void OpenAdFreeShop() => ads.OpenAdFreeShop();

        void ShowTime(TimeSpan remaining, bool isForever)
        {
            // Has to come before TimerText, which embeds the new value. If the time lasts forever,
            // the remaining duration is ignored.
            Time = isForever ? Localizer.L(LC.ADS_FREE_ALWAYS) : Stringonicer.FormatTimerUnit(remaining);
            TimerText = Localizer.LocalizeFormatted(LC.ADS_TIMER, $"<color=#E28CFB>{Time}</color>");
        }
    }
}
