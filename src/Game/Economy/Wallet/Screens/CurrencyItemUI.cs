namespace Brindlefog;

/// <summary>The balance of one currency. It counts to what it has become, and its coins fly in and out.</summary>
public sealed class CurrencyItemUI : View<CurrencyItemUI.VM>
{
    const double CountingTime = 1;

    /// <summary>Until the last coin of a present is there, and all of it counted.</summary>
    public const double ReceivingTime = CurrencyRewardParticles.FirstArrival + CountingTime;

    readonly CurrencyPill pill;
    readonly CurrencyRewardParticles particles;
    Movement? counting;
    double? shown;
    double firstArrival;

    public CurrencyItemUI(Currency currency)
    {
        Children =
        [
            (pill = new CurrencyPill(currency, more: () => ViewModel.VisitShop())),
            (particles = new CurrencyRewardParticles(currency) { PinnedTo = Anchors.Center, Size = new(1) }),
        ];
        Follow(vm => CountTo(vm.CurrencyValue));
        Follow(vm => pill.HasPlus = vm.CanVisitShop && !IsShort);
    }

    public string CurrencyText => pill.Text;

    /// <summary>A short one without the way to the shop: for stones, of which nobody has thousands.</summary>
    public bool IsShort
    {
        get;
        init
        {
            field = value;
            pill.IsNarrow = value;
        }
    }

    /// <summary>Where the window leaves little room.</summary>
    public bool IsNarrow { set => pill.IsNarrow = value; }

    /// <summary>A balance that changes just afterwards begins to count when the first coin is there.</summary>
    public void AnimateCurrencyIncrease(Node other, int amount, float coinSize = CurrencyRewardParticles.UsualSize)
    {
        Sounds.Play("Collect_Resources");
        particles.Emit(other, pill.Sign, amount, ReceivingTime, coinSize, pill.Hop);
        firstArrival = Stage!.Loop.Time + CurrencyRewardParticles.FirstArrival;
    }

    public void AnimateCurrencyDecrease(Node other, int amount) => particles.Emit(pill, other, amount, CountingTime);

    void CountTo(long balance)
    {
        counting?.Stop();
        if (shown is null)
            Show(balance);
        else
            counting = Tween.To(() => shown.Value, Show, balance, CountingTime, node: this).After(Math.Max(0, firstArrival - (Stage?.Loop.Time ?? firstArrival)));
    }

    void Show(double value)
    {
        shown = value;
        pill.Text = Stringonicer.MakeCloseNumberString(Math.Round(value));
    }

    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly Currency currency;

        public VM(Currencies currencies, Currency currency)
        {
            (this.currencies, this.currency) = (currencies, currency);
            follow(currencies, () => CurrencyValue = currencies[currency]);
            follow(currencies, its => CanVisitShop = its.HasShop);
        }

        public long CurrencyValue { get; private set => setProperty(ref field, value); }

        public bool CanVisitShop { get; private set => setProperty(ref field, value); }

        /// <summary>Where there is more of it.</summary>
        public void VisitShop()
        {
            if (currency == Currency.Diamond)
                currencies.VisitDiamondShop();
            else
                currencies.VisitResourceShop();
        }
    }
}
