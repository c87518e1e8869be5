/*
 * Connects the armoury list and the wardrobe's slots through one drag and drop controller, so that
 * cards can move both ways. CreateCard and CreateSlot make their cards draggable with it, and each
 * drop handler checks the dragged card, accepts the drag and passes the move to the view model.
 * The highlights use the same conditions as the drops.
 */
namespace Brindlefog;

/// <summary>
/// The artefacts that a minion can wear. The player drags them to its <see cref="Wardrobe"/>, which the screen adds elsewhere.
/// </summary>
public sealed partial class AvatarInventoryView : View<AvatarInventoryView.VM>
{
    readonly DragDropController<ArmouryArtefactListItemView, ArmouryArtefactListItemView.VM> controller;
    readonly ArmouryView armouryView;

    /// <param name="screen">Cards are dragged across this node.</param>
    public AvatarInventoryView(Node screen)
    {
        controller = new(screen, () => new());
        Wardrobe = new Wardrobe(CreateSlot);

        var highlight = new DropHighlight { PinnedTo = Anchors.Fill };
        var armouryDropZone = new DropUI();
        armouryDropZone.AddDropBehaviour(highlight);
        armouryDropZone.OnDropped += _ =>
        {
            if (controller.Dragged is not { } worn || !ViewModel.IsWorn(worn))
                return;
            // The move below can make the slot dispose the dragged card's view model, so the drag
            // is accepted first.
            controller.Accept();
            ViewModel.DropInArmoury(worn);
        };
        controller.AddHighlight(highlight, dragged => ViewModel.IsWorn(dragged));
        Children = [(armouryView = new ArmouryView(CreateCard)), highlight, armouryDropZone];
    }

    public Wardrobe Wardrobe { get; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        armouryView.Setup(viewModel.ArmouryViewModel);
        // The wardrobe isn't a child of this view, but it shares its view model and is set up from
        // here.
        Wardrobe.Setup(viewModel);
    }

    ArmouryArtefactListItemView CreateCard()
    {
        var card = new ArmouryArtefactListItemView();
        // Vertical drags scroll the list.
        card.SetVerticalStartDrag(false);
        return controller.MakeDraggable(card);
    }

    AvatarArtefactSlotView CreateSlot()
    {
        var slot = new AvatarArtefactSlotView(controller.MakeDraggable(new ArmouryArtefactListItemView()));
        // Reads the slot's view model at each call, not once, because Setup gives the same slot
        // view another one when the minion changes.
        controller.AddHighlight(slot.DropHighlight, dragged => VM.CanDropInSlot(dragged, slot.ViewModel));
        slot.Drop.OnDropped += _ =>
        {
            if (controller.Dragged is not { } dragged || !VM.CanDropInSlot(dragged, slot.ViewModel))
                return;
            controller.Accept();
            ViewModel.DropInSlot(dragged, slot.ViewModel);
        };
        return slot;
    }
}
