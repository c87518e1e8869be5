/*
 * Builds the card's frame, name and stats once in the constructor, then fills them through
 * observers whenever the view model or the observed values change. The base class handles dragging
 * with the two graphics set here: the frame as the item and a placeholder that starts inactive. A
 * click goes to the view model, which opens the details.
 */
namespace Brindlefog;

/// <summary>A card that opens the details when clicked, and puts the artefact on when dragged to a slot.</summary>
public sealed partial class ArmouryArtefactListItemView : DraggableView<ArmouryArtefactListItemView, ArmouryArtefactListItemView.VM>
{
    public static readonly Vector2 DefaultSize = new(500, 188);

    readonly ArtefactFrame frame;
    readonly DynamicFont nameText;
    readonly ListView<ArtefactStatView, ArtefactStatView.VM> detailStatListView = new(() => new());

    public ArmouryArtefactListItemView()
    {
        MinSize = DefaultSize;
        PlaceholderGraphic = new DragPlaceholder { PinnedTo = Anchors.Fill, Active = false };
        ItemGraphic = frame = new ArtefactFrame(windowWidth: 126) { PinnedTo = Anchors.Fill };
        // Only looks like a button. It ignores the pointer, so a click on it reaches the card's
        // own click handler, which opens the details.
        frame.ContentArea.Add(new RoundButton(ButtonColor.Blue, "info")
        {
            PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-12, 20), Scale = new(.58f), IgnoresPointer = true,
        });
        // In the wardrobe the height is just enough for three lines of name and two lines of stats.
        frame.Add(new Column(-4)
        {
            Grow = 1,
            Padding = new(16, -2, 0, 0),
            Align = Alignment.Stretch,
            Children =
            [
                (nameText = new DynamicFont(FontStyle.Value)
                {
                    FontSize = Metrics.MinTextSize, Horizontal = HorizontalAlignment.Left, Wrap = true, Shrinks = true, Grow = 1,
                }),
                new WrappingRow(4) { Justify = Alignment.Start, LineGap = -8, Children = [detailStatListView] },
            ],
        });
        Add([PlaceholderGraphic, frame]);
        Pointer.Cursor = PointerCursor.Hand;
        Pointer.Enter += _ => Lift(1.02f);
        Pointer.Exit += _ => Lift(1);
        OnClick += (_, viewModel, _) => viewModel.ShowInfo();

        Observe(vm => nameText.Text = vm.Name);
        Observe(vm => frame.Show(vm.Artefact.BaseType, vm.Artefact.Rarity));
        Observe(vm => detailStatListView.Setup(vm.StatViewModels));
    }

    /// <summary>
    /// Scales the frame and not the card itself, so the card's own scale stays as its list set it.
    /// Does nothing outside the active tree, for example when the pointer leaves a card that was
    /// just hidden.
    /// </summary>
    void Lift(float scale)
    {
        if (IsActiveInTree)
            frame.ScaleTo(scale, .1).InRealTime();
    }
}
