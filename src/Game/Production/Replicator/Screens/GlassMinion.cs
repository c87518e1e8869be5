/*
 * Shows the chosen minion as a figure inside a draggable view. Setup must come first, since it
 * creates the figure, and Land then animates it.
 */
namespace Brindlefog;

/// <summary>The chosen minion in the glass. It can be dragged out again.</summary>
public sealed class GlassMinion : DraggableView<GlassMinion, AvatarTrainerSmallListItemView.VM>
{
    FigureNode? minion;

    public GlassMinion()
    {
        Size = new(230, 300);
        ItemGraphic = new Node { PinnedTo = Anchors.Fill };
        Add(ItemGraphic);
        Pointer.Cursor = PointerCursor.Hand;
        Observe(vm => SetDraggable(vm.CanDrag));
    }

    public override void Setup(AvatarTrainerSmallListItemView.VM viewModel)
    {
        base.Setup(viewModel);
        var look = Figures.Find(viewModel.Avatar.Name, viewModel.Avatar.EvolutionLevel);
        // Setting up a minion with the same look keeps its node, while an evolved one gets a new
        // figure.
        if (minion?.Figure.Look == look)
            return;
        minion = new FigureNode(look) { PinnedTo = Anchors.Fill };
        ItemGraphic!.Children = [minion];
    }

    /// <summary>Lets the minion fall into the glass.</summary>
    public void Land()
    {
        // Only the graphic is moved, so the view itself keeps its place.
        ItemGraphic!.Position = new(0, 110);
        ItemGraphic.MoveTo(Vector2.Zero, .3, Ease.OutBounce);
    }
}
