/*
 * Shows the ranking of one league with its prize, and lets the player switch leagues, reload or
 * jump to their own row. The constructor builds all nodes once and observes the view model, whose
 * changes then reach the nodes through the Show methods. Clicks go the other way, as calls to the
 * view model. Setup connects the list to the data provider, which loads the rows in batches.
 * OnUpdate places everything anew whenever the window's width changes, in a wide or a narrow
 * layout.
 */
namespace Brindlefog;

/// <summary>The stairs with the five leagues, and next to them the ranking of the selected one.</summary>
public sealed partial class ArenaLeaderboardUI : View<ArenaLeaderboardUI.VM>
{
    /// <summary>The background picture; the map loads it in advance.</summary>
    public const string Background = "arena/stairs";

    /// <summary>A narrower window scales the screen down.</summary>
    const float MinWidth = 1440;

    /// <summary>From this window width on, the stairs fit next to the panel.</summary>
    const float WideLayoutWidth = 1720;

    readonly Backdrop background;
    readonly LeagueStairs stairs;
    readonly Panel panel;
    readonly DynamicScrollList<LeaderboardEntryUI, LeaderboardEntryUI.VM> scrollView;
    readonly RoundButton reload;
    readonly OwnRowButton ownRowButton;
    readonly Node prizeArea;
    readonly Plate prizePlate = new(padding: 0) { PinnedTo = Anchors.Fill };
    readonly Image prizeImage = new() { Fit = PictureFit.Within };
    readonly Column rewardContainer = new(6);
    readonly DynamicFont rewardText;
    readonly TimePlate timer;
    readonly TextButton prizesButton;
    /// <summary>
    /// The width of the last layout. It starts at 0, so the first update with a real width does the
    /// layout; a change of height alone doesn't.
    /// </summary>
    float fittedWidth;

    public ArenaLeaderboardUI()
    {
        // The row's click handler reads ViewModel only when it runs, so the list can be built
        // here, before Setup.
        scrollView = new(() => new() { Clicked = row => ViewModel.ShowPlayer(row.UserId) })
        {
            Spacing = 8, Grow = 1,
            LoadingOverlay = new LoadingSpinner { PinnedTo = Anchors.Center },
            EmptyOverlay = new LoadFailedNotice(() => ViewModel.Reload()) { PinnedTo = Anchors.Center },
        };
        scrollView.Add(new ScrollBars());
        Children =
        [
            (background = new Backdrop(Background) { ColorAbove = Palette.Night, ColorBelow = Palette.Ink }),
            new FixedLayout(MinWidth)
            {
                Children =
                [
                    panel = new Panel { Children = [new Column { Children = [scrollView] }] },
                    stairs = new LeagueStairs(league => ViewModel.SwitchLeague(league)),
                    prizeArea = new Node
                    {
                        Children =
                        [
                            prizePlate,
                            rewardText = new DynamicFont(FontStyle.Value) { FontSize = 32, Shrinks = true, Horizontal = HorizontalAlignment.Center },
                            prizeImage,
                            rewardContainer,
                            prizesButton = new TextButton(ButtonColor.Blue, LC.ARENA_REWARD, () => ViewModel.ShowRewardList()) { TextSize = 36 },
                        ],
                    },
                    reload = new RoundButton(ButtonColor.Grey, "reload", () => ViewModel.Reload()),
                    ownRowButton = new OwnRowButton(() => scrollView.ScrollToCentered(ViewModel.StickyIndex)),
                ],
            },
            new TopBar(LC.ARENA_RANKING, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge },
            (timer = new TimePlate { PinnedTo = Anchors.TopLeft, Position = new(150, -122) }),
        ];
        // Each observer copies one value into the nodes. None of them sets positions or sizes of
        // the layout; that is left to OnUpdate.
        Observe(vm => timer.Text = vm.TimerText);
        Observe(vm => stairs.OwnLeague = vm.OwnLeague);
        Observe(vm => ShowLeague(vm.ViewedLeague));
        Observe(vm => ShowOwnProfile(vm.OwnEntryVM));
        Observe(vm => rewardText.Text = vm.RewardText);
        Observe(vm => ShowRewards(vm.Rewards));
        Observe(vm => ShowOwnRow(vm.StickyIndex));
        Observe(vm => ScrollToTop(vm.ResumeCount));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The first read of DataProvider creates it with the season that the arena reports at that
        // moment.
        scrollView.Setup(viewModel.DataProvider, startIndex: 0);
    }

    /// <summary>A narrow window has no space for the stairs: the signs move to the panel's edge, and the prize into the panel.</summary>
    protected override void OnUpdate()
    {
        if (fittedWidth == Size.X)
            return;
        fittedWidth = Size.X;
        // The layout is centred on the design width and never narrower than MinWidth: a window of
        // 1300 counts as 1440, which gives 720 on each side of the middle.
        var halfWidth = Math.Clamp(fittedWidth, MinWidth, FixedLayout.DesignSize.X) / 2;
        var (left, right) = (FixedLayout.DesignSize.X / 2 - halfWidth, FixedLayout.DesignSize.X / 2 + halfWidth);
        // Uses the real width, not the clamped one: 1719 is narrow, 1720 is wide.
        var isNarrow = fittedWidth < WideLayoutWidth;
        prizePlate.Active = isNarrow;
        // The panel's bottom stays at 1056 in both layouts, so its height is 1056 - 330 = 726 when
        // narrow and 1056 - 156 = 900 when wide.
        var (panelLeft, panelTop) = isNarrow ? (left + 40, 330f) : (left + 790, 156f);
        panel.Size = new(right - 40 - panelLeft, 1056 - panelTop);
        panel.At(panelLeft, panelTop);
        // The 470 keeps the rows clear of the prize area, which begins 440 before the panel's
        // right edge when narrow. That leaves a gap of 30; change both numbers together.
        panel.Padding = new(42, 34, isNarrow ? 470 : 42, 34);
        // Must be set back to null when the window widens, or the signs would keep their narrow
        // positions.
        stairs.LineStart = isNarrow ? new(panelLeft, panelTop + 6) : null;
        // The lowest step must stay inside the window.
        background.Position = stairs.Position = new(isNarrow ? 0 : left, 0);

        // When narrow, the area is as high as the panel without its padding of 34 at top and
        // bottom: 726 - 68 = 658.
        var prizeAreaSize = isNarrow ? new Vector2(400, panel.Size.Y - 68) : new Vector2(400, 300);
        prizeArea.Size = prizeAreaSize;
        prizeArea.At(isNarrow ? right - 40 - 440 : left + 350, isNarrow ? panelTop + 34 : 776);
        rewardText.Size = new(360, 50);
        rewardText.At(20, isNarrow ? 24 : 16);
        prizeImage.Size = new(isNarrow ? 230 : 150);
        prizeImage.At(isNarrow ? 85 : 36, isNarrow ? 90 : 66);
        rewardContainer.Size = isNarrow ? new(360, 170) : new(180, 150);
        rewardContainer.At(isNarrow ? 20 : 196, isNarrow ? 350 : 66);
        prizesButton.Size = new(isNarrow ? 340 : 280, 84);
        prizesButton.At(isNarrow ? 30 : 60, prizeAreaSize.Y - (isNarrow ? 110 : 84));

        // Both buttons sit at the panel's right edge, the second one 106 below the first, and
        // follow the panel's top in either layout.
        reload.At(right - 40 - 64, panelTop - 34);
        ownRowButton.At(right - 40 - 64, panelTop + 72);
    }

    /// <summary>
    /// The picture is chosen by the league's number, counted from 0, so each league needs its own
    /// arena/prize picture. The list returns to the top because the old position belonged to
    /// another ranking.
    /// </summary>
    void ShowLeague(int league)
    {
        stairs.ViewedLeague = league;
        prizeImage.Picture = Pictures.Get($"arena/prize-{league}");
        scrollView.ScrollTo(0);
    }

    void ShowOwnProfile(LeaderboardEntryUI.VM own) => stairs.Owner = ownRowButton.Owner = own.Profile;

    /// <summary>
    /// Builds the displays anew for each list, so nothing of the previous rank's prize remains; an
    /// empty list leaves the container empty.
    /// </summary>
    void ShowRewards(IReadOnlyList<RewardConfig> rewards)
    {
        rewardContainer.DestroyChildren();
        foreach (var reward in rewards)
        {
            var display = new RewardDisplay { IsInLine = true, Width = 180 };
            display.Setup(reward, ViewModel.Avatars);
            rewardContainer.Add(display);
        }
    }

    /// <summary>
    /// An index of -1 means that the player has no row in this ranking, and hides the button. 0 is
    /// a valid row, the first.
    /// </summary>
    void ShowOwnRow(int index)
    {
        scrollView.UpdateStickyIndex(index);
        ownRowButton.Active = index >= 0;
    }

    /// <summary>
    /// The count is 0 until the first reload, when there is nothing to scroll back from.
    /// </summary>
    void ScrollToTop(int resumeCount)
    {
        if (resumeCount > 0)
            scrollView.ScrollTo(0);
    }

    /// <summary>Scrolls to the player's own row.</summary>
    sealed class OwnRowButton : RoundButton
    {
        readonly PlayerPicture picture = new(64) { IgnoresPointer = true };

        /// <summary>
        /// The picture ignores the pointer, so that a click on it still reaches the button.
        /// </summary>
        public OwnRowButton(Action clicked) : base(ButtonColor.Grey, "", clicked) => Face.Add(picture);

        /// <summary>
        /// Stores the owner and shows their picture in one step; without an owner the picture index
        /// becomes null.
        /// </summary>
        public PublicProfileData? Owner { get; set => picture.PictureIndex = (field = value)?.ProfilePicture; }
    }
}
