/*
 * Shows one list of members under two tabs that act as a switch. A click on a closed tab only
 * reports the choice through the selected callback. The owner is expected to answer with Show,
 * which replaces the rows and marks the matching tab as open, so tabs and rows change together.
 */
namespace Brindlefog;

/// <summary>How often each member has beaten the boss, with tabs for the current boss and for all of them.</summary>
sealed class BossMemberListUI : Node
{
    readonly ListView<GuildMemberBossFightUI, GuildMemberBossFightUI.VM> rows = new(() => new());
    readonly Tab current, total;

    /// <param name="selected">Called with true for all bosses, false for the current one.</param>
    public BossMemberListUI(Action<bool> selected)
    {
        var list = new ScrollArea { Grow = 1, Content = new Column(10) { Align = Alignment.Stretch, Children = [rows] } };
        list.Add(new ScrollBars());
        var board = new NineSlicePanel("guild/board", new(70), new(34, 40, 34, 40))
        {
            Children =
            [
                new Column(12)
                {
                    Align = Alignment.Stretch,
                    Children = [new DynamicFont(FontStyle.Value, LC.GUILD_BOSS_UI_MEMBER_LIST_TITLE) { FontSize = 33 }, list],
                },
            ],
        };
        // The board begins at 96 - 14 = 82, so it overlaps the lowest 14 units of the tabs. It
        // comes after them in Children and hides their lower ends.
        board.Fill(0, Tab.BarHeight - 14);
        Children =
        [
            new Row(10)
            {
                PinnedTo = Anchors.TopEdge,
                Height = Tab.BarHeight,
                Padding = new(20, 0),
                Children =
                [
                    current = new Tab(LC.GUILD_BOSS_UI_TAB_CURRENT, () => selected(false)),
                    total = new Tab(LC.GUILD_BOSS_UI_TAB_TOTAL, () => selected(true)),
                ],
            },
            board,
        ];
    }

    /// <summary>
    /// The flag must describe the given members, because nothing here checks that they belong to
    /// the opened tab.
    /// </summary>
    public void Show(IReadOnlyList<GuildMemberBossFightUI.VM> members, bool isTotal)
    {
        rows.Setup(members);
        (current.IsOpen, total.IsOpen) = (!isTotal, isTotal);
    }

    sealed class Tab : Engine.Button
    {
        public const float BarHeight = 96;

        static readonly SKColor open = new(0xffa5643c), closed = new(0xff5a3440), hovered = new(0xff734450);

        readonly DynamicFont label;

        public Tab(string key, Action clicked)
        {
            (Height, Grow) = (BarHeight, 1);
            label = new DynamicFont(FontStyle.Title3, key)
            {
                FontSize = 33, Shrinks = true, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
            };
            Add(label);
            label.Fill(14, 4, 14, 12);
            Clicked = clicked;
        }

        /// <summary>
        /// Set only by Show, never by the click itself. Label and background depend on it, hence
        /// the Invalidate for OnDraw.
        /// </summary>
        public bool IsOpen
        {
            get;
            set
            {
                field = value;
                label.Color = value ? Palette.Gold : Palette.SecondaryText;
                label.HasOutline = value;
                Invalidate();
            }
        }

        protected override void OnClick()
        {
            // The open tab stays silent and doesn't ask for the same list again.
            if (IsOpen)
                return;
            Sounds.Play("Switch_Tab");
            base.OnClick();
        }

        /// <summary>
        /// A closed tab starts 10 lower and so looks shorter. The box is 10 higher than the node
        /// and ends at 109 or 119 for a bar of 96, which puts its round lower corners behind the
        /// board.
        /// </summary>
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawOutlinedBox(3, IsOpen ? 3 : 13, Size.X - 6, Size.Y + 10, 20, IsOpen ? open : IsHovered || IsFocused ? hovered : closed);
    }
}
