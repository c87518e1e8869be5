/*
 * Builds its nodes once in the constructor, and afterwards only refills them from the view model.
 * Refresh writes the texts and colours and sets the state of the button and the eye; it runs when
 * the number of souls changes and on each Show. Arrange fits the bands to the window. The button
 * calls StartOver, and when the view model then switches IsPerformed on, PlayAnimation puts a
 * ResetAnimation on the stage. Nodes pinned to Anchors.Top are placed from the middle of the upper
 * edge, with negative y further down.
 */
namespace Brindlefog;

/// <summary>
/// The screen of the reset: losses at the left, gains at the right, the hourglass between them, and the button below.
/// </summary>
public sealed partial class ResetUI : View<ResetUI.VM>
{
    /// <summary>Rendered in advance, while the player is still on the map.</summary>
    public const string Background = "reset/place";

    /// <summary>From the middle of the window to the bands on each side.</summary>
    const float BandOffset = 220;

    /// <summary>
    /// Between the outer end of a band and the edge of the window.
    /// </summary>
    const float Margin = 30;
    /// <summary>
    /// The bystanders show only above this width. At exactly 1760 they are hidden, and a band is
    /// 1760 / 2 - 220 - 30 = 630 wide.
    /// </summary>
    const float NarrowWidth = 1760;

    readonly ResetBand raidLoss = new(new Image("map#mainraid") { Size = new(112, 96), Fit = PictureFit.Within }, isGain: false);
    readonly ResetBand avatarLoss = new(new Icon("up", 92), isGain: false);
    /// <summary>
    /// Not a loss, but isGain: false gives it the point towards the new bonus. Refresh shows it in
    /// the neutral colours.
    /// </summary>
    readonly ResetBand oldBonus = new(new Icon(Currency.Gold, 92), isGain: false, LC.RESET_GOLD_BONUS);
    readonly ResetBand raidGain = new(new Icon(Currency.Soul, 96), isGain: true, LC.RESET_SOUL_GAIN);
    readonly ResetBand avatarGain = new(new Icon(Currency.Soul, 96), isGain: true, LC.RESET_SOUL_GAIN);
    readonly ResetBand newBonus = new(new Icon(Currency.Gold, 92), isGain: true, LC.RESET_GOLD_BONUS);
    readonly Image glass = new("reset/hourglass") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -502), Size = new(608), IgnoresPointer = true };
    readonly DynamicFont counter, recordBadge, recordText;
    readonly TextButton resetButton;
    readonly Image eye = new("reset/eye") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -812), Size = new(176, 97), IgnoresPointer = true };
    readonly EyePupil pupil = new(88, 52, size: new(26, 44), reach: new(38, 4));
    readonly FigureNode[] minions = [CreateBystander("tonka", -768, 216), CreateBystander("boohilda", 730, 220), CreateBystander("nibknuckle", 886, 150)];

    public ResetUI()
    {
        // Later children lie over earlier ones. The paws come after the button and cover part of
        // it, so they ignore the pointer to let clicks through.
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff3d3176) },
            new TopBar(LC.RESET_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
            new DynamicFont(FontStyle.Description, LC.RESET_DESCRIPTION_NO_BUILDINGS)
            {
                PinnedTo = Anchors.Top, Position = new(0, -130), Size = new(1120, 90), Horizontal = HorizontalAlignment.Center,
            },
            new Candlelight(-565, 842, flame: 1, "green") { PinnedTo = Anchors.Top },
            new Candlelight(557, 842, flame: 2, "green") { PinnedTo = Anchors.Top },
            glass,
            (counter = new DynamicFont(FontStyle.Title3)
            {
                PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -289), Size = new(300, 44),
                FontSize = 30, Shrinks = true, Horizontal = HorizontalAlignment.Center, Color = Palette.Ink, HasOutline = false,
            }),
            .. PlaceBands(isLeft: true, raidLoss, avatarLoss, oldBonus),
            .. PlaceBands(isLeft: false, raidGain, avatarGain, newBonus),
            (recordBadge = new DynamicFont(FontStyle.Title1, LC.RESET_NEW_RECORD) { FontSize = 44, Rotation = 7 }),
            (recordText = new DynamicFont(FontStyle.Description)
            {
                PinnedTo = Anchors.Top, Pivot = new(0, 1), Shrinks = true, Wrap = true, Size = new(660, 44), Horizontal = HorizontalAlignment.Center,
            }),
            .. minions,
            eye,
            (resetButton = new TextButton(ButtonColor.Gold, LC.RESET_BUTTON_RESET, () => ViewModel.StartOver())
            {
                PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -950), Size = new(780, 186), TextSize = 84, Sound = null,
            }),
            new Image("reset/paws") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -950), IgnoresPointer = true },
        ];
        // As a child of the band, the badge stays at its upper right corner when Arrange changes
        // the width.
        newBonus.Add(recordBadge);
        eye.Add(pupil);
        (recordBadge.PinnedTo, recordBadge.Pivot, recordBadge.Position) = (Anchors.TopRight, new(.5f), new(-70, 4));
        Observe(vm => Refresh(vm.SoulsForReset));
        // Runs for both changes of IsPerformed, but the one back to false has no effect.
        Observe(vm => PlayAnimation(vm.IsPerformed));
    }

    /// <summary>Updates all texts, because the bonus can have changed while the souls have not.</summary>
    public override void Show()
    {
        base.Show();
        Refresh(ViewModel.SoulsForReset);
    }

    /// <summary>In a narrow window the bands are shorter, and the minions are hidden.</summary>
    protected override void Arrange(Vector2 space)
    {
        // Bands have their full width from a window of 1860 on, as 1860 / 2 - 220 - 30 = 680. In a
        // window of 1600 they get 550.
        var width = MathF.Min(680, space.X / 2 - BandOffset - Margin);
        foreach (var band in FindDescendants<ResetBand>())
            band.Width = width;
        // The third band ends at 232 + 2 * 152 + 132 = 668, so the text begins 16 below it.
        recordText.Position = new(BandOffset, -684);
        // A width below 600 means a window narrower than 1700. The text then gets the height to
        // wrap.
        recordText.Size = new(width, width < 600 ? 80 : 44);
        foreach (var minion in minions)
            minion.IsVisible = space.X > NarrowWidth;
        // Comes last, so that the layout uses the sizes set above.
        base.Arrange(space);
    }

    /// <summary>
    /// An iterator: a band gets its place only when the caller enumerates the result, as the
    /// constructor does by spreading it into Children. The pivot holds the inner end of a band at
    /// BandOffset, so a narrower band gives way at its outer end.
    /// </summary>
    static IEnumerable<Node> PlaceBands(bool isLeft, params ResetBand[] bands)
    {
        foreach (var (row, band) in bands.Index())
        {
            (band.PinnedTo, band.Pivot) = (Anchors.Top, new(isLeft ? 1 : 0, 1));
            // A row takes 152, which is 132 for the band and 20 for the gap. The upper edges are
            // at -232, -384 and -536.
            band.Position = new(isLeft ? -BandOffset : BandOffset, -232 - 152 * row);
            yield return band;
        }
    }

    /// <summary>
    /// The pivot puts the lower edge at -1044, so bystanders of different heights stand on the same
    /// ground. A height of 216 gives a width of 270.
    /// </summary>
    static FigureNode CreateBystander(string name, float x, float height) => new(Figures.Find(name))
    {
        PinnedTo = Anchors.Top, Pivot = new(.5f, 0), Position = new(x, -1044), Size = new(height * 1.25f, height), IgnoresPointer = true,
    };

    void Refresh(int souls)
    {
        var vm = ViewModel;
        // The colour depends on the levels, so a band stays neutral if there is nothing to lose.
        raidLoss.Show(vm.ResetRaidLevelsText, vm.HasRaidLevels);
        avatarLoss.Show(vm.ResetAvatarLevelsText, vm.HasAvatarLevels);
        oldBonus.Show(vm.OldGoldBoostText, isColored: false);
        raidGain.Show(vm.SoulsForRaidLevelsText, vm.HasRaidLevels);
        avatarGain.Show(vm.SoulsForAvatarLevelsText, vm.HasAvatarLevels);
        newBonus.Show(vm.NewGoldBoostText, vm.IsNewRecord);
        recordBadge.Active = vm.IsNewRecord;
        recordText.Text = vm.RecordText;
        counter.Text = vm.ResetCounterText;
        resetButton.IsEnabled = souls > 0;
        eye.Picture = Pictures.Get(souls > 0 ? "reset/eye" : "reset/eye-shut");
        // The pupil is a child of the eye and would otherwise lie on the picture of the shut one.
        pupil.Active = souls > 0;
    }

    void PlayAnimation(bool isPerformed)
    {
        // Added to the root and not to this screen, because the view model closes the screen right
        // after the reset, while the animation still has to play.
        if (isPerformed && IsActiveInTree)
            Stage!.Root.Add(new ResetAnimation([ViewModel.ResetRaidLevelsText, ViewModel.ResetAvatarLevelsText], ViewModel.SoulsForReset));
    }
}
