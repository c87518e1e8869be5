namespace Brindlefog;

/// <summary>The ranks that win the same, above the ranking. A star stands at the player's own.</summary>
public sealed class EventRaidLeaderboardGroup : View<EventRaidLeaderboardGroup.VM>
{
    readonly Icon isOwnRankGroup;
    readonly Chip rankNumbers;

    public EventRaidLeaderboardGroup() => Children =
    [
        new Row(8) { Children = [(isOwnRankGroup = new Icon("star")), (rankNumbers = new Chip("trophy"))] },
    ];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        rankNumbers.Text = viewModel.RankText;
        isOwnRankGroup.Active = viewModel.IsOwnRankGroup;
    }

    /// <param name="maxRank">Less than 1 for all the rest.</param>
    /// <param name="ownRank">-1 without one.</param>
    public sealed class VM(int groupIndex, int minRank, int maxRank, int ownRank) : ViewModel
    {
        public int GroupIndex => groupIndex;

        public int MinRank => minRank;

        public int MaxRank => maxRank;

        public bool IsOwnRankGroup => ownRank >= minRank && (maxRank < 1 || ownRank <= maxRank);

        public string RankText => maxRank < 1 ? $">{minRank}" : maxRank == minRank ? $"{minRank}" : $"{minRank}-{maxRank}";
    }
}
