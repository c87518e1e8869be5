namespace Brindlefog;

public sealed partial class UsePortalView
{
    /// <summary>Skips stages that were reached before. The player gets their rewards, but only one shard for each stage.</summary>
    [VMView<UsePortalView>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        /// <summary>The most stages that a portal skips.</summary>
        public const int SKIP_LEVEL_PORTAL = 10;

        /// <summary>The most stages that a free portal skips.</summary>
        public const int SKIP_LEVEL_AD = 3;

        static readonly Currency[] rewardCurrencies = [Currency.Gold, Currency.Soul, Currency.Diamond, Currency.Portal, Currency.Trophy];

        readonly Raid raid;
        readonly RaidDependencies dependencies;
        readonly Action<float> addScore;

        /// <param name="addScore">Receives the points of the skipped stages.</param>
        public VM(Raid raid, RaidDependencies dependencies, Action<float> addScore)
        {
            (this.raid, this.dependencies, this.addScore) = (raid, dependencies, addScore);
            observe(raid, its => Update(its.CurrentStageIndex, its.MaxStageIndex));
            // The boost raises the displayed gold.
            observe(dependencies.Ads.RewardBonus, () => Update(raid.CurrentStageIndex, raid.MaxStageIndex), nameof(AdBonus.IsActive));
            observe(dependencies.Currencies, its => PortalText = Stringonicer.MakeFancyNumberString(its.Portals));
            observe(dependencies.Currencies, its => HasShop = its.HasShop);
            observe(dependencies.Ads, its => IsButtonVisible = its.HasFreePortalUse);
            observe(dependencies.Ads, its => TimerText = Stringonicer.FormatTimerColon(its.NextFreePortalUseRemainingDuration, isGreedy: false));
        }

        /// <summary>How many stages a paid portal would skip now.</summary>
        public int MaxSkippedLevels { get; private set => setProperty(ref field, value); }

        public string DescriptionText { get; private set => setProperty(ref field, value); } = "";

        public string HintText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>True if the player hasn't been far enough to skip <see cref="SKIP_LEVEL_PORTAL"/> stages.</summary>
        public bool IsHintVisible { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<RewardView.VM> CurrencyRewardViewModels { get; private set => setProperty(ref field, value); } = [];

        public IReadOnlyList<RewardShardView.VM> ShardRewardViewModels { get; private set => setProperty(ref field, value); } = [];

        public string PortalText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Offers a free portal for an advertisement. The label shows how many stages it skips.</summary>
        public WatchAdButton.VM WatchAdButtonVM { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>Whether a free portal is available now.</summary>
        public bool IsButtonVisible { get; private set => setProperty(ref field, value); }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Increases with each use, so that the view plays the animation.</summary>
        public int ShowVfx { get; private set => setProperty(ref field, value); }

        /// <summary>Whether portals can be bought.</summary>
        public bool HasShop { get; private set => setProperty(ref field, value); }

        bool CanSkip => !IsDisposed && raid.CanPortal;

        public void VisitShop() => dependencies.Currencies.VisitResourceShop();

        public void UsePortal()
        {
            if (!CanSkip)
                return;
            dependencies.Currencies.Remove(Currency.Portal, 1, isPaid =>
            {
                if (!isPaid)
                    return;
                // The raid can end while the player decides whether to pay with diamonds.
                if (CanSkip)
                    SkipStages(SKIP_LEVEL_PORTAL);
                else
                    dependencies.Currencies.Add(Currency.Portal, 1);
            });
        }

        /// <summary>Called after an advertisement.</summary>
        void UseFreePortal()
        {
            if (!CanSkip)
                return;
            SkipStages(SKIP_LEVEL_AD);
            dependencies.Ads.UseFreePortal();
        }

        public override void Close() => dependencies.Views.NavigateBack(this);

        protected override void onDispose() => WatchAdButtonVM.Dispose();

        void Update(int stage, int maxStage)
        {
            MaxSkippedLevels = Math.Clamp(maxStage - stage, 0, SKIP_LEVEL_PORTAL);
            UpdateFreePortal(Math.Min(MaxSkippedLevels, SKIP_LEVEL_AD));
            DescriptionText = Localizer.LocalizeFormatted(LC.RAID_PORTALS_DESCRIPTION, MaxSkippedLevels);
            HintText = Localizer.LocalizeFormatted(LC.RAID_PORTALS_HINT, Math.Min(raid.StageCount, maxStage + 1));
            IsHintVisible = MaxSkippedLevels < SKIP_LEVEL_PORTAL;

            var stages = GetNextStages(MaxSkippedLevels);
            CurrencyRewardViewModels = [.. RewardView.VM.ForAll(GetCurrencies(stages), GetScore(stages))];
            ShardRewardViewModels = [.. GetShards(stages).Select(kind => new RewardShardView.VM(kind.Pack.Faction, kind.Pack.Rarity, kind.Pack.Type, kind.Count))];
        }

        void UpdateFreePortal(int stages)
        {
            var label = Localizer.LocalizeFormatted(LC.RAID_PORTALS_SKIP, stages);
            if (WatchAdButtonVM?.Label == label)
                return;
            WatchAdButtonVM?.Dispose();
            WatchAdButtonVM = WatchAdButton.VM.WithoutFallback(dependencies.Ads, dependencies.Currencies, dependencies.Views, label, label, UseFreePortal);
        }

        void SkipStages(int maxStages)
        {
            var stages = GetNextStages(Math.Min(MaxSkippedLevels, maxStages));
            var (currencies, score) = (GetCurrencies(stages), GetScore(stages));
            var shards = GetShards(stages);
            raid.Portal(maxStages);
            dependencies.RecordWins(stages.Count);
            if (!currencies.IsZero)
                dependencies.Rewards.Enqueue(currencies);
            addScore(score);
            ShowVfx++;
            Close();
            foreach (var (pack, count) in shards)
                if (dependencies.Avatars.GetRandomAvatarForPack(pack) is { } minion)
                    dependencies.Rewards.Enqueue(ShardRewardGenerationData.WithoutReroll(new(minion.Faction, minion.Rarity, minion.Type, minion.ShardId, count)));
        }

        List<RaidStage> GetNextStages(int count) => [.. raid.Stages.Skip(raid.CurrentStageIndex).Take(count)];

        static int GetScore(List<RaidStage> stages) => stages.Sum(stage => stage.ScoreReward);

        CurrencyData GetCurrencies(List<RaidStage> stages)
        {
            var currencies = new CurrencyData();
            foreach (var currency in rewardCurrencies)
            {
                var sum = stages.Sum(stage => stage.CurrencyReward.GetAmount(currency));
                currencies.SetAmount(currency, OverflowUtility.MultiplyFloored(sum, dependencies.CurrencyBoni.TotalBonus(currency)));
            }
            return currencies;
        }

        /// <summary>
        /// One shard per stage, whatever the amount in its pack. Shards of the same kind come on one card for one minion, so that the player
        /// doesn't have to turn ten cards.
        /// </summary>
        List<(ShardPackConfig Pack, int Count)> GetShards(List<RaidStage> stages) =>
        [
            .. stages.Select(stage => stage.GetShardPackReward(raid.MaxStageIndex)).OfType<ShardPackConfig>().Where(pack => !pack.IsEmpty)
                .GroupBy(pack => (pack.Faction, pack.Rarity, pack.Type)).Select(kind => (kind.First(), kind.Count())),
        ];
    }
}
