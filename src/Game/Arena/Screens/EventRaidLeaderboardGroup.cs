namespace Brindlefog;

/// <summary>A range of ranks with the same prize. The player's own range is golden.</summary>
public sealed class EventRaidLeaderboardGroup : View<EventRaidLeaderboardGroup.VM>
{
    readonly DynamicFont rankNumbers = new(FontStyle.Value) { FontSize = 28 };

    public EventRaidLeaderboardGroup()
    {
        Padding = new(18, 4);
        Children = [rankNumbers];
    }

    protected override bool StretchesByDefault => false;

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        rankNumbers.Text = viewModel.RankText;
        rankNumbers.Color = viewModel.IsOwnRankGroup ? Palette.Ink : Palette.Text;
        Invalidate();
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 14, ViewModel.IsOwnRankGroup ? Palette.Gold : Palette.Ground);

    /// <param name="maxRank">Less than 1 for all further ranks.</param>
    /// <param name="ownRank">-1 if there is none.</param>
    public sealed class VM(int groupIndex, int minRank, int maxRank, int ownRank) : ViewModel
    {
        public int GroupIndex => groupIndex;

        public bool IsOwnRankGroup => ownRank >= minRank && (maxRank < 1 || ownRank <= maxRank);

        /// <summary>">11" includes rank 11.</summary>
        public string RankText => maxRank < 1 ? $">{minRank}" : maxRank == minRank ? $"{minRank}" : $"{minRank}-{maxRank}";
    }
}
