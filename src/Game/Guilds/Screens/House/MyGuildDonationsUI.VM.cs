namespace Brindlefog;

public sealed partial class MyGuildDonationsUI
{
    /// <summary>Diamonds for the pot of the guild.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>No pot holds more.</summary>
        const int MostDiamonds = 100_000_000;

        readonly GuildService guilds;
        readonly Currencies purse;
        readonly IViews views;
        readonly GuildImprovementsPurchaseUI.VM improvements;
        int spendAmount;

        public VM(GuildService guilds, Currencies purse, IViews views)
        {
            (this.guilds, this.purse, this.views) = (guilds, purse, views);
            improvements = own(new GuildImprovementsPurchaseUI.VM(guilds, purse, views));
            follow(guilds, its => Show(its.MyGuild));
            follow(purse, its => IsTooDear = spendAmount > its.Diamonds);
        }

        /// <summary>What is in the pot.</summary>
        public int CollectedAmount { get; private set => setProperty(ref field, value); }

        public string SpendAmountText { get; private set => setProperty(ref field, value); } = "0";

        /// <summary>The player hasn't so much, and is shown where to get more.</summary>
        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        public bool CanConfirm { get; private set => setProperty(ref field, value); }

        /// <summary>There is enough in the pot for something.</summary>
        public bool IsUpgradeArrowVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Meanwhile nobody gives anything more.</summary>
        public bool IsDonating
        {
            get;
            private set
            {
                if (setProperty(ref field, value))
                    Select(spendAmount);
            }
        }

        /// <summary>What is still missing in a full pot.</summary>
        public int MaxSpendAmount => guilds.MyGuild is { } guild ? Math.Max(0, MostDiamonds - guild.CurrentBalance) : 0;

        /// <param name="step">Less than 0 takes some back.</param>
        public void ChangeSpendAmount(int step) => Select(spendAmount + step);

        public void ConfirmSpending() => Donate().Forget();

        public void OpenImprovementScreen() => views.NavigateTo(improvements);

        void Select(int amount)
        {
            spendAmount = Math.Clamp(amount, 0, MaxSpendAmount);
            SpendAmountText = Stringonicer.FormatNumberWithoutUnits(spendAmount);
            IsTooDear = spendAmount > purse.Diamonds;
            CanConfirm = spendAmount > 0 && !IsDonating;
        }

        void Show(Guild? guild)
        {
            CollectedAmount = guild?.CurrentBalance ?? 0;
            IsUpgradeArrowVisible = guild?.CanPurchaseAnyImprovement == true;
            Select(spendAmount);
        }

        async Task Donate()
        {
            if (!CanConfirm)
                return;
            IsDonating = true;
            var result = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => guilds.PayForDonationAsync(spendAmount), views);
            // Without an answer it is on its way all the same.
            if (result is GuildResult.Done or GuildResult.Unanswered)
                Select(0);
            IsDonating = false;
            views.Explain(result);
        }
    }
}
