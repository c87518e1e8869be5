namespace Brindlefog;

/// <summary>The player's balances at the upper right, above all screens that leave space for them.</summary>
public sealed class CurrencyUI : View<CurrencyUI.VM>
{
    readonly Row bar;
    readonly CurrencyItemUI goldItemUI = new(Currency.Gold);
    readonly CurrencyItemUI soulsItemUI = new(Currency.Soul);
    readonly CurrencyItemUI diamondsItemUI = new(Currency.Diamond);
    readonly CurrencyItemUI portalsItemUI = new(Currency.Portal);

    double lastArrival;

    public CurrencyUI()
    {
        Layer = Layers.CurrencyBar;
        Children =
        [
            (bar = new Row(16)
            {
                PinnedTo = Anchors.TopRight,
                Position = new(-40, -36),
                Children = [goldItemUI, soulsItemUI, diamondsItemUI, portalsItemUI],
            }),
        ];
        Observe(vm => bar.Active = vm.IsVisible);
    }

    /// <summary>
    /// Set this while a reward is shown whose coins will fly here. The bar lies above it then and can't be clicked.
    /// </summary>
    public bool IsAwaitingCoins { get; set; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        goldItemUI.Setup(viewModel.GoldViewModel);
        soulsItemUI.Setup(viewModel.SoulsViewModel);
        diamondsItemUI.Setup(viewModel.DiamondsViewModel);
        portalsItemUI.Setup(viewModel.PortalsViewModel);
    }

    /// <summary>Lets a reward fly in. Returns false if the bar doesn't show this currency.</summary>
    public bool Receive(Currency currency, Node from, long amount)
    {
        CurrencyItemUI? item = currency switch
        {
            Currency.Gold => goldItemUI,
            Currency.Soul => soulsItemUI,
            Currency.Diamond => diamondsItemUI,
            Currency.Portal => portalsItemUI,
            _ => null,
        };
        if (item is not { IsVisibleInTree: true })
            return false;
        lastArrival = Stage!.Loop.Time + CurrencyItemUI.ReceivingTime;
        item.AnimateCurrencyIncrease(from, (int)Math.Min(amount, int.MaxValue), CurrencyRewardParticles.LargeSize);
        return true;
    }

    /// <summary>Lets this many coins fly from the node to the bar.</summary>
    public void AnimateGoldIncrease(Node from, int amount) => goldItemUI.AnimateCurrencyIncrease(from, amount);

    public void AnimateSoulIncrease(Node from, int amount) => soulsItemUI.AnimateCurrencyIncrease(from, amount);

    public void AnimateDiamondIncrease(Node from, int amount) => diamondsItemUI.AnimateCurrencyIncrease(from, amount);

    public void AnimatePortalIncrease(Node from, int amount) => portalsItemUI.AnimateCurrencyIncrease(from, amount);

    /// <summary>Lets this many coins fly from the bar to the node.</summary>
    public void AnimateGoldDecrease(Node to, int amount) => goldItemUI.AnimateCurrencyDecrease(to, amount);

    public void AnimateSoulDecrease(Node to, int amount) => soulsItemUI.AnimateCurrencyDecrease(to, amount);

    protected override void OnUpdate()
    {
        var isAboveRewards = IsAwaitingCoins || Stage!.Loop.Time < lastArrival;
        Layer = isAboveRewards ? Layers.FlyingCoins : Layers.CurrencyBar;
        bar.IgnoresPointer = isAboveRewards;
        var isNarrow = CurrencyPill.IsNarrowIn(Width);
        goldItemUI.IsNarrow = soulsItemUI.IsNarrow = diamondsItemUI.IsNarrow = portalsItemUI.IsNarrow = isNarrow;
    }

    [VMView<CurrencyUI>(IsOverlay = true)]
    public sealed class VM(Currencies currencies) : ViewModel
    {
        /// <summary>False in fights, which need the whole screen.</summary>
        public bool IsVisible { get; private set => setProperty(ref field, value); } = true;

        public CurrencyItemUI.VM GoldViewModel { get; } = new(currencies, Currency.Gold);

        public CurrencyItemUI.VM SoulsViewModel { get; } = new(currencies, Currency.Soul);

        public CurrencyItemUI.VM DiamondsViewModel { get; } = new(currencies, Currency.Diamond);

        public CurrencyItemUI.VM PortalsViewModel { get; } = new(currencies, Currency.Portal);

        public void Show() => IsVisible = true;

        public void Hide() => IsVisible = false;

        protected override void onDispose()
        {
            GoldViewModel.Dispose();
            SoulsViewModel.Dispose();
            DiamondsViewModel.Dispose();
            PortalsViewModel.Dispose();
        }
    }
}
