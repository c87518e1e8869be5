/*
 * Displays one ranking entry, or placeholders while the entry is unknown. Setup copies the view
 * model into the labels and pictures, Arrange moves the points beside or below the name to suit
 * the width, and OnDraw paints the background. IsCompact and Clicked can be set only while the row
 * is created; the view model can be replaced later through Setup.
 */
namespace Brindlefog;

/// <summary>One row of a ranking: a medal for the first three ranks, a golden frame for the player's own entry.</summary>
public sealed class LeaderboardEntryUI : View<LeaderboardEntryUI.VM>
{
    const float RowHeight = 104;

    /// <summary>Below this width, the points are below the name instead of beside it.</summary>
    const float Narrow = 700, NarrowIfCompact = 630;

    readonly DynamicFont rank = new(FontStyle.Digits) { PinnedTo = Anchors.Center, MaxSize = new(106, 60), Shrinks = true };
    readonly Image medal = new() { PinnedTo = Anchors.Center, Size = new(92) };
    readonly DynamicFont name = new(FontStyle.Value) { FontSize = 34, Shrinks = true, Markup = false, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont score = new(FontStyle.Digits) { HasOutline = false };
    readonly PublicProfileDisplay picture;
    readonly Node rankArea;
    readonly Column nameColumn;
    readonly Row row, points;
    /// <summary>
    /// Set once, by IsCompact if that is used.
    /// </summary>
    readonly float narrow = Narrow;
    /// <summary>
    /// Tells which parent holds the points: nameColumn if true, row if false. It starts as false
    /// because the constructor puts them into row.
    /// </summary>
    bool isNarrow;

    public LeaderboardEntryUI()
    {
        Height = RowHeight;
        // The picture gets the name label too; Setup hands the profile to the picture and writes
        // no name itself.
        picture = new() { PlayerNameText = name };
        rankArea = new Node { Size = new(110, RowHeight), Children = [rank, medal] };
        nameColumn = new Column { Grow = 1, Align = Alignment.Start, Children = [name] };
        points = new Row(8) { Children = [new Icon("score"), score] };
        Children = [row = new Row(24) { Padding = new(12, 0, 28, 0), Children = [rankArea, picture, nameColumn, points] }];
    }

    /// <summary>Reduces the spacing.</summary>
    public bool IsCompact
    {
        init
        {
            (rankArea.Width, row.Gap) = value ? (84, 12) : (110, 24);
            // Leaves 2 free on each side of the number: 80 of 84 if compact, otherwise 106 of 110.
            rank.MaxSize = new(rankArea.Width - 4, 60);
            row.Padding = value ? new(8, 0, 22, 0) : new(12, 0, 28, 0);
            narrow = value ? NarrowIfCompact : Narrow;
        }
    }

    /// <summary>Called when a row with a known player is clicked.</summary>
    public Action<VM>? Clicked
    {
        init
        {
            // Reads the view model at the time of the click, so the handler stays right after
            // another Setup. An unknown entry has an empty id and is ignored.
            Pointer.Click = _ =>
            {
                if (ViewModel.UserId.Length > 0)
                    value?.Invoke(ViewModel);
            };
        }
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        medal.Picture = Medals.Find(viewModel.Rank);
        // Must follow the medal lookup: the number is shown exactly when there is no medal for the
        // rank.
        rank.Active = medal.Picture is null;
        rank.Text = viewModel.RankText;
        score.Text = viewModel.ScoreText;
        picture.Show(viewModel.Profile);
        picture.IsVisible = viewModel.Profile is not null;
        picture.IsOwn = viewModel.IsOwnEntry;
        rank.Color = viewModel.IsOwnEntry ? Palette.Gold : Palette.SecondaryText;
        score.Color = viewModel.IsOwnEntry ? Palette.Gold : Palette.Text;
        // OnDraw depends on IsOwnEntry, so a new view model needs a repaint.
        Invalidate();
    }

    protected override void Arrange(Vector2 space)
    {
        // Acts only when the width crosses the limit. A compact row 460 wide gets its points below
        // the name at .78 of their size; at 650 they return to the row. This comes before the base
        // call so that the children are arranged under their new parent.
        if (isNarrow != space.X < narrow)
        {
            isNarrow = !isNarrow;
            name.FontSize = isNarrow ? 28 : 34;
            points.LayoutScale = isNarrow ? .78f : 1;
            (isNarrow ? nameColumn : (Node)row).Add(points);
        }
        base.Arrange(space);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        if (!ViewModel.IsOwnEntry)
        {
            canvas.DrawOutlinedBox(3, 3, width - 6, height - 6, Metrics.ButtonRadius, Palette.Ground);
            return;
        }
        // The inner box starts 7 further in than the golden one, which leaves a golden frame of
        // that width.
        canvas.DrawOutlinedBox(3, 3, width - 6, height - 6, Metrics.ButtonRadius, Palette.Gold);
        canvas.DrawGradientBox(10, 10, width - 20, height - 20, 14, Palette.RibbonTop, Palette.RibbonBottom);
    }

    /// <param name="entry">Null while it is unknown.</param>
    /// <param name="scoreMultiplier">Points are displayed multiplied by this.</param>
    public sealed class VM(ILeaderboardEntry? entry, int scoreMultiplier) : ViewModel
    {
        /// <summary>0 if unknown.</summary>
        public int Rank => entry?.Rank ?? 0;

        public bool IsOwnEntry => entry is { IsOwnEntry: true };

        public PublicProfileData? Profile => entry?.Profile;

        /// <summary>Empty if unknown.</summary>
        public string UserId => entry?.UserId ?? "";

        /// <summary>-1 if unknown.</summary>
        public int Index => entry?.Index ?? -1;

        /// <summary>
        /// An unknown entry counts as 0 points.
        /// </summary>
        public string ScoreText => Stringonicer.MakePreciseNumberString((entry?.Score ?? 0) * scoreMultiplier);

        /// <summary>
        /// A rank below 1, as for an unknown entry, is shown as a question mark.
        /// </summary>
        public string RankText => Rank < 1 ? "?" : $"{Rank}";
    }
}
