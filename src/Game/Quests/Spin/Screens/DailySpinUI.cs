/*
 * Builds all widgets once in the constructor, binds them there to the view model, and places them
 * by window width in Arrange. Setup adds what is read once per view model: the prizes on the wheel
 * and the label with the price. A click on the large button goes through SpinOrStop to the view
 * model; the result comes back as a change of TargetSegments, on which TurnWheel starts the
 * animation and passes on the callback that ends the spin.
 */
namespace Brindlefog;

/// <summary>The wheel of fortune, and a booth with the ways to get spins.</summary>
public sealed partial class DailySpinUI : View<DailySpinUI.VM>
{
    /// <summary>The background. The game renders it in advance.</summary>
    public const string Background = "spin/fair";

    readonly TopBar topBar;
    readonly SpinWheelManager wheel;
    readonly Node booth;
    readonly FreeAdTimeGhost ghost = new() { PinnedTo = Anchors.TopLeft };
    readonly FigureNode visitor = new(Figures.Find("Bob")) { PinnedTo = Anchors.TopLeft, Size = new(150, 130), IgnoresPointer = true };
    readonly DynamicFont spins, spinDescription;
    readonly TextButton spin, spinAll, collect;
    readonly Node spinAllContainer;
    readonly SpinTicket freeSpin, adSpin;
    readonly WatchAdButton watchAd = new() { ButtonSize = new(198, 88), TextSize = 36 };

    public DailySpinUI()
    {
        // Created ahead of the tree because the ticket for the free spin takes it as an argument.
        // The view model is looked up at the click, since there is none yet during construction.
        collect = new TextButton(ButtonColor.Green, LC.DAILYSPINS_BUTTON_COLLECT, () => ViewModel.ClaimFreeSpin()) { Size = new(198, 88), TextSize = 36 };
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff8f72ad) },
            visitor,
            (wheel = new SpinWheelManager { PinnedTo = Anchors.TopLeft }),
            ghost,
            (booth = new Node
            {
                PinnedTo = Anchors.TopLeft,
                Size = new(780, 936),
                Children =
                [
                    new Image("spin/booth") { Size = new(780, 936), IgnoresPointer = true }.At(0, 0),
                    new Plate { Size = new(600, 92) }.At(90, 202),
                    new Icon(Currency.Spin, 70).At(110, 213),
                    CreateText(FontStyle.Description, LC.DAILYSPINS_LEFT, 36, Palette.SecondaryText, new(330, 60)).At(200, 217),
                    (spins = new DynamicFont(FontStyle.Digits)
                    {
                        FontSize = 64, Color = Palette.Gold, Shrinks = true, Horizontal = HorizontalAlignment.Right, Size = new(200, 80),
                    }.At(466, 208)),
                    (spin = new TextButton(ButtonColor.Gold, LC.DAILYSPINS_BUTTON_SPIN, SpinOrStop)
                    {
                        Size = new(600, 156), TextSize = 76, Sound = null,
                    }.At(90, 312)),
                    (spinDescription = CreateText(
                        FontStyle.Description, LC.DAILYSPINS_SPIN_DESCRIPTION, 32, Palette.SecondaryText, new(600, 90), HorizontalAlignment.Center).At(90, 482)),
                    (spinAllContainer = new Node
                    {
                        Size = new(600, 96),
                        Children =
                        [
                            CreateText(FontStyle.Description, LC.DAILYSPINS_SPINALL_DESCRIPTION, 28, Palette.SecondaryText, new(300, 90)).At(0, 0),
                            (spinAll = new TextButton(ButtonColor.Green, clicked: () => ViewModel.TrySpinAll())
                            {
                                Size = new(292, 94), TextSize = 36, IsPurchase = true, Sound = ButtonSFX.SoundType.Purchase,
                            }.At(308, 0)),
                        ],
                    }.At(90, 482)),
                    (freeSpin = new SpinTicket(collect).At(90, 592)),
                    (adSpin = new SpinTicket(watchAd).At(398, 592)),
                    CreateText(FontStyle.Description, LC.DAILYSPINS_DESCRIPTION2_WITH_ADS, 30, Palette.Text, new(560, 100), HorizontalAlignment.Center).At(110, 806),
                ],
            }),
            (topBar = new TopBar(LC.MAP_LABEL_SPINS, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge }),
        ];
        Observe(vm => spins.Text = vm.Spins);
        // The button for all spins and the plain description occupy the same place at (90, 482),
        // so this and the next line must use opposite conditions, or the two would overlap.
        Observe(vm => spinAllContainer.Active = vm.CanSpinAll);
        Observe(vm => spinDescription.Active = !vm.CanSpinAll);
        Observe(vm => freeSpin.Show(vm.CanCollectFreeSpin, vm.NextSpinTime));
        Observe(vm => adSpin.Show(vm.CanWatchAd, vm.NextAdTime));
        Observe(vm => watchAd.Setup(vm.WatchAdButtonVM));
        // The large button is left out here: it stays enabled during a spin because a click on it
        // then stops the wheel.
        Observe(vm => topBar.CanGoBack = spinAll.IsEnabled = !vm.IsSpinning);
        Observe(vm => spin.LooksPressed = vm.IsSpinning);
        // Without spins the button is pale, but a click on it still explains how to get some. The button for the free spin is gold then.
        Observe(vm => spin.IsTooExpensive = !vm.HasSpins && !vm.IsSpinning);
        Observe(vm => collect.Color = vm.HasSpins || vm.IsSpinning ? ButtonColor.Green : ButtonColor.Gold);
        Observe(vm => TurnWheel(vm.TargetSegments));
        Observe(vm => ghost.Setup(vm.FreeAdTimeViewModel));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The segments and the price come from the configuration, whose values are fixed once it
        // is created, so they are set here and not observed.
        wheel.Setup(viewModel.WheelItems);
        spinAll.Text = viewModel.SpinAllButtonText;
    }

    /// <summary>A narrow window has a smaller wheel, and the ghost below it.</summary>
    protected override void Arrange(Vector2 space)
    {
        // Half of the width beyond the design size, which keeps the layout centred: a window 200
        // wider gives 100. It is 0 as soon as the window is narrower, so margin and narrowness are
        // never both above 0.
        var margin = MathF.Max(0, (space.X - FixedLayout.DesignSize.X) / 2);
        // Runs from 0 at the design width or wider to 1 at the minimum width. The factors below
        // are the distance between both layouts: the wheel goes from x 500 to 340 and from scale
        // .88 to .62, and the booth from x 1110 to 650.
        var narrowness = Math.Clamp((FixedLayout.DesignSize.X - space.X) / (FixedLayout.DesignSize.X - Stage.MinWidth), 0, 1);
        wheel.Position = new(margin + 500 - 160 * narrowness, -(640 - 140 * narrowness));
        wheel.LayoutScale = .88f - .26f * narrowness;
        booth.Position = new(margin + 1110 - 460 * narrowness, -112);
        ghost.Position = new(margin + 1013 - 850 * narrowness, -1012 - 30 * narrowness);
        visitor.Position = new(margin + 8, -786);
        // Visible only at the full design width, because the wheel moves left towards this figure
        // as soon as the window gets narrower.
        visitor.Active = narrowness == 0;
        // The bubble can't blend between its two shapes, so it switches halfway, while the ghost's
        // position moves gradually.
        ghost.GhostSide = narrowness > .5f ? SpeechBubble.Side.Left : SpeechBubble.Side.Bottom;
        base.Arrange(space);
    }

    static DynamicFont CreateText(
        FontStyle style, string key, float fontSize, SKColor color, Vector2 size, HorizontalAlignment horizontal = HorizontalAlignment.Left) =>
        new(style, key) { FontSize = fontSize, Color = color, Horizontal = horizontal, Vertical = VerticalAlignment.Middle, Size = size };

    /// <summary>Starts the wheel, or stops it early.</summary>
    void SpinOrStop()
    {
        // Asks the wheel and not the view model, because they differ for a second after the wheel
        // has stopped: IsSpinning is still true while the player looks at the prize. A click then
        // goes to TrySpin, which ignores it. StopSpin in turn has no effect while the wheel swings
        // back or slows down.
        if (wheel.IsWheelSpinning)
            wheel.StopSpin();
        else
            ViewModel.TrySpin(1);
    }

    void TurnWheel(IReadOnlyList<int> segments)
    {
        // The wheel reads the first segment, so the initial empty list must not reach it. The
        // check also keeps an old result, which stays in TargetSegments after the spin, from being
        // played again.
        if (ViewModel.IsSpinning)
            wheel.Spin(segments, ViewModel.OnSpinFinished);
    }
}
