/*
 * Draws the tavern and plays the entrance of its notes. Setup hands over the view model, whose
 * properties drive the observers for timer, button, missions, guests and landlord. The missions
 * are split over two rows of one scrolling board. Arrange fits the board to the window and hides
 * guests that have no room, and OnShown starts the entrances. Renewing and closing go to this view
 * model, while each note has a view model of its own.
 */
namespace Brindlefog;

/// <summary>The tavern: missions on the board, the landlord behind the bar, and idle minions at the tables.</summary>
public sealed partial class TavernUI : View<TavernUI.VM>
{
    /// <summary>Rendered in advance, while the player is still on the map.</summary>
    public const string Background = "tavern/room";

    /// <summary>
    /// Kept free at the right for the bar; Arrange takes it off the width before the board gets its
    /// share.
    /// </summary>
    const float BarWidth = 520;

    /// <summary>The width for two notes side by side.</summary>
    const float MaxBoardWidth = 1400;

    /// <summary>Where the guests stand, and their height. The first two share a table.</summary>
    static readonly (float X, float Ground, float Height)[] guestPositions =
        [(130, 1052, 200), (520, 1046, 190), (780, 1040, 190), (960, 1044, 200), (1240, 1048, 190)];

    readonly NineSlicePanel board = new("tavern/board", new(120), new(30, 0, 30, 0)) { Height = 748 };
    readonly ListView<TavernMissionItemUI, TavernMissionItemUI.VM> upper = new(() => new()), lower = new(() => new());
    /// <summary>
    /// Holds the table and the guests, and lets the pointer through to what lies behind them.
    /// </summary>
    readonly Node floor = new() { IgnoresPointer = true };
    readonly Image landlord = new() { PinnedTo = Anchors.TopRight, Position = new(0, -330), Size = new(470), IgnoresPointer = true };
    readonly DynamicFont timerText;
    readonly TextButton renewButton;

    public TavernUI()
    {
        board.Add(new ScrollArea(ScrollDirection.Horizontal)
        {
            PinnedTo = Anchors.Fill,
            Content = new Column(20)
            {
                Align = Alignment.Start,
                Justify = Alignment.Start,
                Padding = new(31, 48, 31, 0),
                Children = [new Row(20) { Justify = Alignment.Start, Children = [upper] }, new Row(20) { Justify = Alignment.Start, Children = [lower] }],
            },
        });
        // The order layers the scene: the landlord comes after the back of the bar and before the
        // bar, so that he stands between them.
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff4d3145) },
            new Image("tavern/bar-back")
            {
                PinnedTo = Anchors.TopRight, Position = new(44, -136), IgnoresPointer = true,
                // One of the pickles on the shelf has eyes.
                Children = [new EyePupil(54, 452, size: new(12), reach: new(5, 4)), new EyePupil(81, 456, size: new(9), reach: new(4, 3))],
            },
            board.At(26, 124),
            landlord,
            new Image("tavern/bar") { PinnedTo = Anchors.TopRight, Position = new(52, -784), IgnoresPointer = true },
            floor,
            new Icon("clock", 76) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-373, -932) },
            (timerText = new DynamicFont(FontStyle.Title3)
            {
                FontSize = 34, Color = Palette.Text, Shrinks = true, Horizontal = HorizontalAlignment.Center,
                PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-376, -998), Size = new(156, 46),
            }),
            (renewButton = new TextButton(ButtonColor.Green, LC.TAVERN_GENERATE_NEW_MISSIONS, () => ViewModel.TryRenewMissions())
            {
                PinnedTo = Anchors.TopRight, Position = new(-18, -896), Size = new(264, 124), Sound = ButtonSFX.SoundType.Purchase,
            }),
            new TopBar(LC.TAVERN_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
            new SpeechBubble(LC.TAVERN_DESCRIPTION)
            {
                PinnedTo = Anchors.TopRight, Pivot = new(1, 1), Position = new(-30, -130), MaxSize = new(506, float.PositiveInfinity), TailPosition = .62f,
            },
        ];
        floor.Fill();
        Observe(vm => timerText.Text = vm.Timer);
        Observe(vm => renewButton.IsEnabled = vm.CanRenewMissions);
        Observe(vm => ShowMissions(vm.MissionVMs));
        Observe(vm => ShowGuests(vm.Guests));
        Observe(vm => landlord.Picture = Pictures.Get("tavern/landlord-" + Icon.NameOf(vm.LandlordMood)));
    }

    /// <summary>
    /// The upper row first, then the lower, which is the order of the missions in the view model.
    /// </summary>
    IEnumerable<TavernMissionItemUI> MissionViews => upper.Entries.Concat(lower.Entries);

    public override void Setup(VM viewModel)
    {
        // RerollCostText is computed and announces no change, so the price is read here, once per
        // Setup, and not in an observer.
        renewButton.Price = viewModel.RerollCostText;
        base.Setup(viewModel);
    }

    protected override void OnShown()
    {
        // Opening a mission clears IsArriving and Close sets it again, so the notes drop in for a
        // player from the map and only rock for one who returns from the details.
        foreach (var mission in MissionViews)
            mission.PlayEntrance(ViewModel.IsArriving);
    }

    /// <summary>A narrow window shows less of the board, which scrolls, and fewer guests.</summary>
    protected override void Arrange(Vector2 space)
    {
        // In a space 1700 wide the board gets 1180, and the guest at 1240 is hidden because the
        // limit is 1700 - 600 = 1100. From 1920 on, the board stays at 1400.
        board.Width = MathF.Min(space.X - BarWidth, MaxBoardWidth);
        foreach (var guest in floor.Children)
            guest.IsVisible = guest.Position.X < space.X - BarWidth - 80;
        base.Arrange(space);
    }

    void ShowMissions(IReadOnlyList<TavernMissionItemUI.VM> missions)
    {
        // Rounded up, so the upper row takes the odd one: five missions give three above and two
        // below.
        var columns = (missions.Count + 1) / 2;
        upper.Setup(missions.Take(columns));
        lower.Setup(missions.Skip(columns));
        // The index runs on through both rows, and neighbours in a row tilt to opposite sides.
        foreach (var (index, mission) in MissionViews.Index())
            mission.Rotation = index % 2 == 0 ? .4f : -.5f;
    }

    /// <summary>
    /// Zip stops at the shorter list, so guests beyond the five positions would be left out. Ground
    /// is measured downwards from the top, hence the minus; a height of 200 gives a width of 250.
    /// </summary>
    void ShowGuests(IReadOnlyList<IAvatar> guests)
    {
        floor.Children =
        [
            new Image("tavern/table") { Size = new(256, 221), IgnoresPointer = true, Children = [new Candlelight(128, 18, flame: 1)] }.At(196, 828),
            .. guests.Zip(guestPositions, (guest, position) => new FigureNode(Figures.Find(guest.Name, guest.EvolutionLevel))
            {
                PinnedTo = Anchors.TopLeft, Pivot = new(.5f, 0), Position = new(position.X, -position.Ground),
                Size = new(position.Height * 1.25f, position.Height), IgnoresPointer = true,
            }),
        ];
        // Different times, so that the guests don't move in step.
        foreach (var guest in floor.Children.OfType<FigureNode>())
            guest.Figure.Update(guest.Position.X / 100);
    }
}
