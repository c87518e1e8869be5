namespace Brindlefog;

/// <summary>The remaining ad-free time, or the way to the shop that sells it.</summary>
public sealed class FreeAdTimeUI : View<FreeAdTimeUI.VM>
{
    readonly DynamicFont timerText = new(FontStyle.Value) { FontSize = 34, Shrinks = true, Grow = 1 };
    readonly DynamicFont premiumHint = new(FontStyle.DescriptionLight, LC.ADS_DESCRIPTION_REMOVE) { Grow = 1 };
    readonly Icon quiet = new("quiet", 84);
    readonly PillowButton toShop;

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
                        quiet, timerText, premiumHint,
                        (toShop = new PillowButton(PillowColor.Blue, LC.ADS_GOTO, () => ViewModel.OpenAdFreeShop()) { Size = new(216, 88), TextSize = 28, Sound = ButtonSFX.SoundType.Open }),
                    ],
                },
            ],
        });
        Follow(vm => timerText.Text = vm.TimerText);
        Follow(vm => timerText.Active = vm.IsAdFreeActive);
        Follow(vm => premiumHint.Active = !vm.IsAdFreeActive);
        // Beside the button there is no room for the icon.
        Follow(vm => toShop.Active = !vm.IsAdFreeActive && vm.HasShop);
        Follow(vm => quiet.Active = vm.IsAdFreeActive || !vm.HasShop);
    }

    public sealed class VM : ViewModel
    {
        readonly Ads ads;

        public VM(Ads ads)
        {
            this.ads = ads;
            follow(ads, its => IsAdFreeActive = its.IsAdsFreeActive);
            follow(ads, its => ShowTime(its.RemainingAdsFreeDuration, its.IsAdsFreeForever));
        }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Only the remaining time, without the words around it.</summary>
        public string Time { get; private set => setProperty(ref field, value); } = "";

        public bool IsAdFreeActive { get; private set => setProperty(ref field, value); }

        public bool HasShop => ads.HasShop;

        public void OpenAdFreeShop() => ads.OpenAdFreeShop();

        void ShowTime(TimeSpan left, bool isForever)
        {
            Time = left > TimeSpan.Zero && !isForever ? Stringonicer.FormatTimerUnit(left) : Localizer.L(LC.ADS_FREE_ALWAYS);
            TimerText = Localizer.LocalizeFormatted(LC.ADS_TIMER, $"<color=#E28CFB>{Time}</color>");
        }
    }
}
