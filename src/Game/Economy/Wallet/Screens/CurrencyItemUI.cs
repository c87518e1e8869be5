namespace Brindlefog;

/// <summary>
/// Shows the balance of one currency. The number counts up or down when it changes, and coins can fly in and out.
/// </summary>
public sealed class CurrencyItemUI : View<CurrencyItemUI.VM>
{
    const double CountingTime = 1;

    /// <summary>Seconds until all coins of a reward have arrived and the number has stopped counting.</summary>
    public const double ReceivingTime = CurrencyRewardParticles.FirstArrival + CountingTime;

    readonly CurrencyPill pill;
    readonly CurrencyRewardParticles particles;
    Animation? counting;

    /// <summary>The number on the screen. Null until the first balance is known.</summary>
    double? displayed;

    /// <summary>When the first flying coin arrives, in the time of the main loop.</summary>
    double firstArrival;

    public CurrencyItemUI(Currency currency)
    {
        Children =
        [
            (pill = new CurrencyPill(currency, more: () => ViewModel.VisitShop())),
            (particles = new CurrencyRewardParticles(currency) { PinnedTo = Anchors.Center, Size = new(1) }),
        ];
        Observe(vm => CountTo(vm.CurrencyValue));
        Observe(vm => pill.HasPlus = vm.CanVisitShop && !IsCompact);
    }

    public string CurrencyText => pill.Text;

    /// <summary>Like <see cref="IsNarrow"/>, and a click doesn't lead to the shop. For evolution stones, of which players never have thousands.</summary>
    public bool IsCompact
    {
        get;
        init
        {
            field = value;
            pill.IsNarrow = value;
        }
    }

    /// <summary>For narrow windows.</summary>
    public bool IsNarrow { set => pill.IsNarrow = value; }

    /// <summary>
    /// Lets this many coins fly here. Call this just before the balance changes: then it starts counting when the first coin arrives.
    /// </summary>
    public void AnimateCurrencyIncrease(Node from, int amount, float coinSize = CurrencyRewardParticles.DefaultSize)
    {
        Sounds.Play("Collect_Resources");
        particles.Emit(from, pill.IconNode, amount, ReceivingTime, coinSize, pill.Hop);
        firstArrival = Stage!.Loop.Time + CurrencyRewardParticles.FirstArrival;
    }

    public void AnimateCurrencyDecrease(Node to, int amount) => particles.Emit(pill, to, amount, CountingTime);

    void CountTo(long balance)
    {
        counting?.Stop();
        if (displayed is null)
            Show(balance);
        else
        {
            var delay = Math.Max(0, firstArrival - (Stage?.Loop.Time ?? firstArrival));
            counting = Tween.To(() => displayed.Value, Show, balance, CountingTime, node: this).After(delay);
        }
    }

    void Show(double value)
    {
        displayed = value;
        pill.Text = Stringonicer.MakePreciseNumberString(Math.Round(value));
    }

    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly Currency currency;

        public VM(Currencies currencies, Currency currency)
        {
            (this.currencies, this.currency) = (currencies, currency);
            observe(currencies, () => CurrencyValue = currencies[currency]);
            observe(currencies, its => CanVisitShop = its.HasShop);
        }

        public long CurrencyValue { get; private set => setProperty(ref field, value); }

        public bool CanVisitShop { get; private set => setProperty(ref field, value); }

        /// <summary>Opens the shop tab that sells this currency.</summary>
        public void VisitShop()
        {
            if (currency == Currency.Diamond)
                currencies.VisitDiamondShop();
            else
                currencies.VisitResourceShop();
        }
    }
}
