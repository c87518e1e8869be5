namespace Brindlefog;

public sealed partial class MyGuildDonationsUI
{
    /// <summary>Donations of diamonds to the guild.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>Players can't donate beyond this balance.</summary>
        const int MaxDiamonds = 100_000_000;

        readonly GuildService guilds;
        readonly Currencies currencies;
        readonly IViews views;
        readonly GuildImprovementsPurchaseUI.VM improvements;
        int spendAmount;

        public VM(GuildService guilds, Currencies currencies, IViews views)
        {
            (this.guilds, this.currencies, this.views) = (guilds, currencies, views);
            improvements = own(new GuildImprovementsPurchaseUI.VM(guilds, currencies, views));
            observe(guilds, its => Show(its.MyGuild));
            observe(currencies, its => IsTooExpensive = spendAmount > its.Diamonds);
        }

        /// <summary>The guild's diamonds.</summary>
        public int CollectedAmount { get; private set => setProperty(ref field, value); }

        public string SpendAmountText { get; private set => setProperty(ref field, value); } = "0";

        /// <summary>Whether the player has fewer diamonds than the chosen amount. The button then leads to the shop.</summary>
        public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

        public bool CanConfirm { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the guild can pay for an improvement.</summary>
        public bool IsUpgradeArrowVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Blocks further donations.</summary>
        public bool IsDonating
        {
            get;
            private set
            {
                // Also updates CanConfirm.
                if (setProperty(ref field, value))
                    SetSpendAmount(spendAmount);
            }
        }

        /// <summary>The most that can be donated now.</summary>
        public int MaxSpendAmount => guilds.MyGuild is { } guild ? Math.Max(0, MaxDiamonds - guild.CurrentBalance) : 0;

        /// <param name="step">Negative to reduce the amount.</param>
        public void ChangeSpendAmount(int step) => SetSpendAmount(spendAmount + step);

        public void ConfirmSpending() => Donate().Forget();

        public void OpenImprovementScreen() => views.NavigateTo(improvements);

        void SetSpendAmount(int amount)
        {
            spendAmount = Math.Clamp(amount, 0, MaxSpendAmount);
            SpendAmountText = Stringonicer.FormatNumberWithoutUnits(spendAmount);
            IsTooExpensive = spendAmount > currencies.Diamonds;
            CanConfirm = spendAmount > 0 && !IsDonating;
        }

        void Show(Guild? guild)
        {
            CollectedAmount = guild?.CurrentBalance ?? 0;
            IsUpgradeArrowVisible = guild?.CanPurchaseAnyImprovement == true;
            // The maximum may have changed.
            SetSpendAmount(spendAmount);
        }

        async Task Donate()
        {
            if (!CanConfirm)
                return;
            IsDonating = true;
            var result = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => guilds.PayForDonationAsync(spendAmount), views);
            // An unanswered donation is paid, and is sent again automatically.
            if (result is GuildResult.Done or GuildResult.Unanswered)
                SetSpendAmount(0);
            IsDonating = false;
            views.ShowMessageIfFailed(result);
        }
    }
}
