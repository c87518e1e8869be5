namespace Brindlefog;

public sealed partial class AchievementsUI
{
    /// <summary>Lives as long as the map, so that the order of the cards is the same after a visit to the shop.</summary>
    [VMView<AchievementsUI>]
    public sealed class VM : PrizeScreenVM
    {
        readonly Achievements achievements;
        readonly IViews views;
        readonly Dictionary<string, AchievementUI.VM> chains;

        public VM(Achievements achievements, Currencies currencies, IViews views)
        {
            (this.achievements, this.views) = (achievements, views);
            chains = achievements.Active.ToDictionary(step => step.Id, step => new AchievementUI.VM(step, currencies, views, Celebrate));
            observe(achievements, its => UpdateChains(its.Active));
            Sort();
        }

        /// <summary>One for each chain. They aren't sorted again during a visit, so that no card moves away under the pointer.</summary>
        public IReadOnlyList<AchievementUI.VM> AchievementViewModels { get; private set => setProperty(ref field, value); } = [];

        /// <summary>External services that show achievements. A click on one signs in or opens its page.</summary>
        public IReadOnlyList<SocialAccount> Accounts { get; init; } = [];

        public string ProgressText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>From 0 to 1.</summary>
        public float Progress { get; private set => setProperty(ref field, value); }

        public override void Resume()
        {
            foreach (var achievement in achievements.All)
                achievement.MarkAsSeenWhenNeeded();
            UpdateChains(achievements.Active);
        }

        /// <summary>Call at the start of a visit.</summary>
        public void Sort() => AchievementViewModels = [.. achievements.Active.Select(step => chains[step.Id])];

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose()
        {
            foreach (var chain in chains.Values)
                chain.Dispose();
        }

        void UpdateChains(IReadOnlyList<Achievement> active)
        {
            foreach (var step in active)
                chains[step.Id].Show(step);
            ProgressText = $"{achievements.CompletedCount}/{achievements.TotalCount}";
            Progress = (float)achievements.CompletedCount / Math.Max(1, achievements.TotalCount);
        }
    }
}
