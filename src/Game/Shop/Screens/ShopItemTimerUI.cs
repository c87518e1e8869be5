namespace Brindlefog;

/// <summary>The time until an offer ends, or until there is a new one.</summary>
public sealed class ShopItemTimerUI : View<ShopItemTimerUI.VM>
{
    readonly Chip chip = new("clock");

    /// <param name="key">A localization key for the text before the time.</param>
    public ShopItemTimerUI(string key)
    {
        IgnoresPointer = true;
        Add(chip);
        Observe(vm => chip.Text = $"{Localizer.L(key)} <size=125%><color={(vm.IsEnding ? "#ff9c94" : "#ffc83d")}>{vm.TimerText}</color></size>");
    }

    protected override bool StretchesByDefault => false;

    public sealed class VM : ViewModel
    {
        static readonly TimeSpan lastMinutes = TimeSpan.FromMinutes(5);

        public VM(SpecialShopItemEntry offer)
        {
            observe(offer, its => IsEnding = its.RemainingOfferDuration < lastMinutes);
            observe(offer, its => TimerText = Stringonicer.FormatTimerUnit(its.RemainingOfferDuration));
        }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        public bool IsEnding { get; private set => setProperty(ref field, value); }
    }
}
