namespace Brindlefog;

/// <summary>
/// The wallet. If the player can't pay a price, it offers to pay the missing part with diamonds, or opens the shop. Changes
/// the saved balances in place.
/// </summary>
public sealed class Currencies : ViewModel, IPurchaseService<CurrencyData>
{
    /// <summary>One below <see cref="long.MaxValue"/>, which stands for a price that no player can pay.</summary>
    public const long MaxBalance = long.MaxValue - 1;

    /// <summary>The order in which several balances change, and raise their events.</summary>
    static readonly Currency[] changeOrder =
    [
        Currency.Gold, Currency.Diamond, Currency.Soul, Currency.Portal, Currency.Spin, Currency.Ticket, Currency.Trophy,
        Currency.GuildBossTicket, Currency.EvolutionYellow, Currency.EvolutionBlue, Currency.EvolutionRed,
    ];

    readonly CurrencyConfig config;
    readonly Func<IShopScreen?> getShop;
    readonly IViews views;
    readonly CurrencyData data;
    readonly Action? explainLockedShop;
    /// <summary>Blocks the game while the player owes diamonds.</summary>
    readonly NegativeDiamondsDialog.VM accountLockedDialog;
    readonly List<Payment> openPayments = [];
    bool isNegativeDiamondsDialogVisible, isPayingDebts;

    /// <param name="getShop">Called each time the shop is needed. Returns null while the shop is locked.</param>
    /// <param name="openAddress">Opens a web page outside the game.</param>
    /// <param name="explainLockedShop">Called when the shop is needed but still locked.</param>
    public Currencies(
        CurrencyConfig config, Func<IShopScreen?> getShop, IViews views, CurrencyData data, Action<string> openAddress,
        Action? explainLockedShop = null)
    {
        this.config = config;
        this.getShop = getShop;
        this.views = views;
        this.data = data;
        this.explainLockedShop = explainLockedShop;
        accountLockedDialog = own(new NegativeDiamondsDialog.VM(this, openAddress));
        // Lowers saved balances above the maximum.
        Set(data);
        ShowOrHideDebtDialog();
        UpdateHasShop();
    }

    /// <summary>Raised after diamonds have replaced a missing amount, with the first currency of the price.</summary>
    public event Action<Currency?>? OnCurrencyConvertion;

    public long Gold { get => data.Gold; set => this[Currency.Gold] = value; }

    public long Diamonds { get => data.Diamonds; set => this[Currency.Diamond] = value; }

    public long Souls { get => data.Souls; set => this[Currency.Soul] = value; }

    public long Portals { get => data.Portals; set => this[Currency.Portal] = value; }

    public long Spins { get => data.Spins; set => this[Currency.Spin] = value; }

    public long Tickets { get => data.Tickets; set => this[Currency.Ticket] = value; }

    public long Trophies { get => data.Trophies; set => this[Currency.Trophy] = value; }

    public long GuildBossTickets { get => data.GuildBossTickets; set => this[Currency.GuildBossTicket] = value; }

    public long BlueEvolutionStones { get => data.EvolutionBlue; set => this[Currency.EvolutionBlue] = value; }

    public long YellowEvolutionStones { get => data.EvolutionYellow; set => this[Currency.EvolutionYellow] = value; }

    public long RedEvolutionStones { get => data.EvolutionRed; set => this[Currency.EvolutionRed] = value; }

    public bool HasShop { get; private set => setProperty(ref field, value); }

    /// <summary>
    /// The balance of a currency. Setting it raises the change of that currency's own property, such as <see cref="Gold"/>.
    /// </summary>
    public long this[Currency currency]
    {
        get => data.GetAmount(currency);
        set
        {
            var isChanged = setProperty(
                () => data.GetAmount(currency),
                amount => data.SetAmount(currency, amount),
                Math.Min(value, MaxBalance),
                GetPropertyName(currency));
            if (isChanged && currency == Currency.Diamond)
                ShowOrHideDebtDialog();
        }
    }

    public bool Has(Currency currency, long amount) => Has(new CurrencyData(currency, amount));

    public bool Has(CurrencyData bundle) =>
        Enum<Currency>.Values.All(currency => data.GetAmount(currency) >= bundle.GetAmount(currency));

    /// <summary>The largest part of a balance that the price takes: 1 is all of it.</summary>
    public double GetBalanceFraction(CurrencyData price) =>
        Enum<Currency>.Values.Max(currency => price.GetAmount(currency) / Math.Max(1.0, data.GetAmount(currency)));

    public void Add(Currency currency, long amount) => Add(new CurrencyData(currency, amount));

    /// <summary>Adds all amounts. If one is negative, it adds nothing and logs an error.</summary>
    public void Add(CurrencyData bundle)
    {
        if (Enum<Currency>.Values.Any(currency => bundle.GetAmount(currency) < 0))
        {
            Log.Error($"Can't add negative currency amounts {bundle}");
            return;
        }
        foreach (var currency in changeOrder)
            this[currency] = OverflowUtility.AddSaturated(this[currency], bundle.GetAmount(currency));
    }

    public void Remove(Currency currency, long amount, Action<bool>? callback = null) =>
        Remove(new CurrencyData(currency, amount), callback);

    /// <summary>
    /// Pays a price. The callback is called exactly once: at once, after the player has decided about paying with diamonds,
    /// or with false when the wallet is disposed before that.
    /// </summary>
    public void Remove(CurrencyData price, Action<bool>? callback = null)
    {
        if (Has(price))
        {
            RemoveImmediate(price);
            callback?.Invoke(true);
            return;
        }
        if (price.JustEvolutionStones)
        {
            callback?.Invoke(false);
            VisitResourceShop();
            return;
        }
        if (!CanConvertMissingCurrencyToDiamonds(price))
        {
            Log.Error($"Cant convert to diamonds: {price}");
            callback?.Invoke(false);
            return;
        }

        var extraDiamonds = ConvertMissingCurrencyToDiamonds(price, out var total);
        // Only diamonds are missing.
        if (extraDiamonds == 0 && price.Diamonds > 0)
        {
            callback?.Invoke(false);
            VisitDiamondShop();
        }
        else if (CurrencyConversionPopupUI.VM.FindConvertedCurrency(price) is null)
        {
            Log.Error($"{price} has no currency that the dialog for paying with diamonds can show.");
            callback?.Invoke(false);
        }
        else
        {
            OfferConversion(price, total, extraDiamonds, new Payment(callback));
        }
    }

    /// <summary>Subtracts the amounts without a check, so balances can become negative.</summary>
    public void RemoveImmediate(CurrencyData bundle)
    {
        foreach (var currency in changeOrder)
            this[currency] = OverflowUtility.AddSaturated(this[currency], -bundle.GetAmount(currency));
    }

    public void Set(CurrencyData bundle)
    {
        foreach (var currency in changeOrder)
            this[currency] = bundle.GetAmount(currency);
    }

    /// <summary>Sets the balances that a new player starts with.</summary>
    public void Reset() => Set(config.StartCurrency);

    public bool CanConvertMissingCurrencyToDiamonds(CurrencyData price) => Enum<Currency>.Values.All(currency =>
        currency == Currency.Diamond
        || data.GetAmount(currency) >= price.GetAmount(currency)
        || config.IsSubstitutable(currency));

    /// <summary>Returns how many diamonds replace the missing amounts; 0 if that isn't possible.</summary>
    /// <param name="totalRequiredCurrency">What to pay instead of the price: the whole balance of each currency that is
    /// short, and more diamonds.</param>
    public long ConvertMissingCurrencyToDiamonds(CurrencyData price, out CurrencyData totalRequiredCurrency)
    {
        totalRequiredCurrency = new CurrencyData();
        if (!CanConvertMissingCurrencyToDiamonds(price))
            return 0;
        totalRequiredCurrency = price.Clone();
        var extra = 0L;
        foreach (var currency in Enum<Currency>.Values)
        {
            var balance = data.GetAmount(currency);
            var missing = OverflowUtility.AddSaturated(price.GetAmount(currency), -balance);
            if (currency == Currency.Diamond || missing < 0 || !config.IsSubstitutable(currency))
                continue;
            // A cast from float to long saturates, so a huge price doesn't overflow.
            var diamonds = (long)MathF.Ceiling(config.GetConversionRateToDiamonds(currency) * missing);
            totalRequiredCurrency.SetAmount(currency, balance);
            totalRequiredCurrency.Increment(Currency.Diamond, diamonds);
            extra = OverflowUtility.AddSaturated(extra, diamonds);
        }
        return extra;
    }

    /// <summary>Call this when the shop may have been unlocked.</summary>
    public void UpdateHasShop() => HasShop = getShop() is not null;

    public void VisitResourceShop() => Visit(shop => shop.ShowResourceTab(show: true));

    public void VisitDiamondShop() => Visit(shop => shop.ShowPremiumCurrencyTab(show: true));

    public void VisitMinionShop() => Visit(shop => shop.ShowAvatarTab(show: true));

    public void VisitArtefactShop() => Visit(shop => shop.ShowArtefactTab(show: true));

    /// <summary>
    /// Opens the shop for a player who owes diamonds. The dialog that blocks the game stays hidden until he leaves the shop.
    /// </summary>
    public void VisitShopToPayDebts()
    {
        VisitDiamondShop();
        if (getShop()?.Screen is { } shop && views.IsOnStack(shop))
            HideDebtDialogUntilShopCloses(shop).Forget();
    }

    /// <summary>Opens the tab with passes and other items that aren't currencies.</summary>
    public void VisitOtherShop(string? packageId = null) => Visit(shop => shop.ShowOtherTab(show: true, packageId));

    public Task<bool> TryPurchase(CurrencyData cost)
    {
        var completion = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        Remove(cost, completion.SetResult);
        return completion.Task;
    }

    public void Refund(CurrencyData cost) => Add(cost);

    protected override void onDispose()
    {
        base.onDispose();
        foreach (var payment in openPayments.ToList())
            Finish(payment, isPaid: false);
    }

    void OfferConversion(CurrencyData price, CurrencyData total, long extraDiamonds, Payment payment)
    {
        openPayments.Add(payment);
        views.NavigateTo(new CurrencyConversionPopupUI.VM(extraDiamonds, price, views, Convert, () => Finish(payment, isPaid: false))
        {
            IsTooExpensive = !Has(total),
        });

        void Convert()
        {
            if (!openPayments.Contains(payment))
                return;
            // Tickets can be refilled while the player decides.
            if (Has(price))
            {
                RemoveImmediate(price);
                Finish(payment, isPaid: true);
            }
            else if (Has(total))
            {
                RemoveImmediate(total);
                Finish(payment, isPaid: true);
                OnCurrencyConvertion?.Invoke(price.ToCurrency());
            }
            else
            {
                Finish(payment, isPaid: false);
                VisitDiamondShop();
            }
        }
    }

    void Finish(Payment payment, bool isPaid)
    {
        if (openPayments.Remove(payment))
            payment.Callback?.Invoke(isPaid);
    }

    static string GetPropertyName(Currency currency) => currency switch
    {
        Currency.Gold => nameof(Gold),
        Currency.Diamond => nameof(Diamonds),
        Currency.Soul => nameof(Souls),
        Currency.Portal => nameof(Portals),
        Currency.Spin => nameof(Spins),
        Currency.Ticket => nameof(Tickets),
        Currency.Trophy => nameof(Trophies),
        Currency.GuildBossTicket => nameof(GuildBossTickets),
        Currency.EvolutionBlue => nameof(BlueEvolutionStones),
        Currency.EvolutionYellow => nameof(YellowEvolutionStones),
        Currency.EvolutionRed => nameof(RedEvolutionStones),
        _ => throw new ArgumentOutOfRangeException(nameof(currency), currency, "There is no such currency."),
    };

    void Visit(Func<IShopScreen, bool> openTab)
    {
        if (getShop() is not { } shop)
        {
            explainLockedShop?.Invoke();
            return;
        }
        openTab(shop);
        if (!views.IsTop(shop.Screen))
            views.NavigateTo(shop.Screen);
    }

    void ShowOrHideDebtDialog()
    {
        if (isPayingDebts)
            return;
        if (Diamonds < 0)
        {
            views.Show(accountLockedDialog);
            isNegativeDiamondsDialogVisible = true;
            Log.Info($"Diamonds went below 0: {Diamonds}");
        }
        else if (isNegativeDiamondsDialogVisible)
        {
            views.Hide(accountLockedDialog);
            isNegativeDiamondsDialogVisible = false;
        }
    }

    async Task HideDebtDialogUntilShopCloses(ViewModel shop)
    {
        isPayingDebts = true;
        views.Hide(accountLockedDialog);
        await MainLoop.Current.Until(() => IsDisposed || !views.IsOnStack(shop));
        isPayingDebts = false;
        if (!IsDisposed)
            ShowOrHideDebtDialog();
    }

    /// <summary>A payment that waits until the player has decided about diamonds.</summary>
    sealed class Payment(Action<bool>? callback)
    {
        public Action<bool>? Callback => callback;
    }
}
