/*
 * Lets the player pick a picture frame from a grid in a popup. A click on a cell only writes the
 * choice to the player profile. The view model observes the profile, and its changed value makes
 * the popup update the mark and picture of every cell, so a change made elsewhere takes the same
 * path. Arrange fits the number of columns and the height of the list to the window before the
 * base class lays out the popup.
 */
namespace Brindlefog;

/// <summary>All frames that the player can choose from, around the current picture.</summary>
public sealed class ProfileFrameUI : Popup<ProfileFrameUI.VM>
{
    const float CellWidth = 244, CellHeight = 274, CellGap = 14;
    const int MinColumns = 2, MaxColumns = 6;

    /// <summary>The space beside the columns: in the whole window, and for the scroll bar.</summary>
    const float WindowMargin = 240, ScrollBarSpace = 30;

    /// <summary>Shows a part of the third row, so that players see that there is more.</summary>
    const float MaxListHeight = 610;

    /// <summary>
    /// Holds nothing but Cell nodes. Show casts each child and would throw on any other kind.
    /// </summary>
    readonly Grid frames = new(gap: CellGap);
    readonly ScrollArea list;

    public ProfileFrameUI() : base(LC.PROFILE_SETTINGS_FRAME_TITLE)
    {
        list = new ScrollArea { Content = new Column { Children = [frames] } };
        list.Add(new ScrollBars());
        Content = new Column(Metrics.Gap) { Children = [new DynamicFont(FontStyle.Description, LC.PROFILE_SETTINGS_FRAME_DESCRIPTION), list] };
        // Builds all cells anew when the unlocked frames change. A new cell has no mark or picture
        // index of its own until Show reaches it.
        Observe(vm => frames.Children = [.. vm.UnlockedFrames.Select(frame => new Cell(frame, () => ViewModel.SelectFrame(frame)))]);
        Observe(vm => Show(vm.SelectedFrame, vm.PictureIndex));
    }

    /// <summary>Shows as many columns as the window has space for.</summary>
    protected override void Arrange(Vector2 space)
    {
        // The inner clamp keeps the upper limit from falling below MinColumns, because Math.Clamp
        // throws if its limits are reversed. A space of 1920 gives 1680 / 258, so 6 columns, but
        // with four frames only 4, and with a single frame still 2.
        var columns = Math.Clamp((int)((space.X - WindowMargin) / (CellWidth + CellGap)), MinColumns, Math.Clamp(frames.Children.Count, MinColumns, MaxColumns));
        // Rounds up, so that a partly filled last row counts: 7 frames in 3 columns give 9 / 3 = 3
        // rows.
        var rows = (frames.Children.Count + columns - 1) / columns;
        // Two rows need 2 * 288 - 14 = 562 and fit completely. Three would need 850, so the list
        // is cut to 610 and scrolls.
        list.Size = new(columns * (CellWidth + CellGap) + ScrollBarSpace, MathF.Min(MaxListHeight, rows * (CellHeight + CellGap) - CellGap));
        base.Arrange(space);
    }

    void Show(int selectedFrame, int picture)
    {
        foreach (var cell in frames.Children.Cast<Cell>())
            cell.Show(picture, isSelected: cell.FrameIndex == selectedFrame);
    }

    /// <summary>
    /// Created and owned by the profile screen's view model, which reuses the same instance each
    /// time the popup opens.
    /// </summary>
    [VMView<ProfileFrameUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly PlayerProfile playerProfile;
        readonly IViews views;

        public VM(PlayerProfile playerProfile, IViews views)
        {
            (this.playerProfile, this.views) = (playerProfile, views);
            // Without repeated frames, at most one cell can match the selected frame.
            observe(playerProfile, its => UnlockedFrames = [.. its.UnlockedFrames.Distinct()]);
            observe(playerProfile, its => SelectedFrame = its.SelectedProfileFrame);
            observe(playerProfile, its => PictureIndex = its.SelectedProfilePicture);
        }

        /// <summary>Won frames come first.</summary>
        public IReadOnlyList<int> UnlockedFrames { get; private set => setProperty(ref field, value); } = [];

        public int SelectedFrame { get; private set => setProperty(ref field, value); }

        /// <summary>Shown in every frame.</summary>
        public int PictureIndex { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// SelectedFrame isn't set here. It follows through the observer once the profile has
        /// changed.
        /// </summary>
        public void SelectFrame(int frame) => playerProfile.SelectedProfileFrame = frame;

        public override void Close() => views.NavigateBack(this);
    }

    sealed class Cell : Button
    {
        readonly PressAnimation pressAnimation;
        readonly PlayerPicture picture = new(230) { PinnedTo = Anchors.Center, IgnoresPointer = true };
        readonly Icon checkmark = new("check", 88) { Tint = Palette.Success, PinnedTo = Anchors.BottomRight, Position = new(4, -4), IgnoresPointer = true };
        /// <summary>
        /// Kept for OnDraw, which chooses the colours by it.
        /// </summary>
        bool isSelected;

        public Cell(int frameIndex, Action clicked)
        {
            pressAnimation = new(this);
            (FrameIndex, picture.FrameIndex) = (frameIndex, frameIndex);
            Size = new(CellWidth, CellHeight);
            Clicked = clicked;
            Children = [picture, checkmark];
        }

        public int FrameIndex { get; }

        public void Show(int pictureIndex, bool isSelected)
        {
            picture.PictureIndex = pictureIndex;
            checkmark.Active = this.isSelected = isSelected;
            // The box is drawn by hand and depends on the selection, so it has to be drawn again.
            Invalidate();
        }

        protected override void OnStateChanged() => pressAnimation.Update();

        protected override void OnClick()
        {
            // Clicked isn't invoked here, so the base call after the sound must stay for the
            // choice to take effect.
            ButtonSFX.Play(ButtonSFX.SoundType.Ok);
            base.OnClick();
        }

        protected override void OnDraw(DrawContext context)
        {
            // At a hover amount of 1 the picture grows to 230 * 1.04 = 239.2, still within the
            // cell's 244. With a full press as well, it shrinks to .98.
            picture.Scale = new(1 - .06f * pressAnimation.PressAmount + .04f * pressAnimation.HoverAmount);
            var canvas = context.Canvas;
            // A selected cell stays gold under the pointer. Others move at most halfway towards
            // the edge colour.
            var color = isSelected ? Palette.Gold : Palette.Ground.Lerp(Palette.PanelEdge, .5f * pressAnimation.HoverAmount);
            canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, Metrics.ButtonRadius, color);
            // Covers the gold box except for a border 11 - 3 = 8 wide.
            if (isSelected)
                canvas.DrawBox(11, 11, Size.X - 22, Size.Y - 22, 13, Palette.RibbonBottom);
        }
    }
}
