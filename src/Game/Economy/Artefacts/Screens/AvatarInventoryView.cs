namespace Brindlefog;

/// <summary>
/// The artefacts that a minion can put on, by dragging them to its <see cref="Wardrobe"/>, which the screen places.
/// </summary>
public sealed partial class AvatarInventoryView : View<AvatarInventoryView.VM>
{
    readonly DragDropController<ArmouryArtefactListItemView, ArmouryArtefactListItemView.VM> carrier;
    readonly ArmouryView armouryView;

    /// <param name="screen">Cards are dragged across this node.</param>
    public AvatarInventoryView(Node screen)
    {
        carrier = new(screen, () => new());
        Wardrobe = new Wardrobe(NewSlot);

        var light = new DropHighlight { PinnedTo = Anchors.Fill };
        var armouryDropZone = new DropUI();
        armouryDropZone.AddDropBehaviour(light);
        armouryDropZone.OnDropped += _ =>
        {
            if (carrier.Dragged is { } worn && ViewModel.IsWorn(worn) && carrier.Accept() is not null)
                ViewModel.DropInArmoury(worn);
        };
        carrier.AddHighlight(light, dragged => ViewModel.IsWorn(dragged));
        Children = [(armouryView = new ArmouryView(NewCard)), light, armouryDropZone];
    }

    public Wardrobe Wardrobe { get; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        armouryView.Setup(viewModel.ArmouryViewModel);
        Wardrobe.Setup(viewModel);
    }

    ArmouryArtefactListItemView NewCard()
    {
        var card = new ArmouryArtefactListItemView();
        // Vertical drags scroll the list.
        card.SetVerticalStartDrag(false);
        return carrier.MakeDraggable(card);
    }

    AvatarArtefactSlotView NewSlot()
    {
        var slot = new AvatarArtefactSlotView(carrier.MakeDraggable(new ArmouryArtefactListItemView()));
        carrier.AddHighlight(slot.DropHighlight, dragged => VM.Fits(dragged, slot.ViewModel));
        slot.Drop.OnDropped += _ =>
        {
            if (carrier.Dragged is { } dragged && VM.Fits(dragged, slot.ViewModel) && carrier.Accept() is not null)
                ViewModel.DropInSlot(dragged, slot.ViewModel);
        };
        return slot;
    }
}
