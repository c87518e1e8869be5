namespace Brindlefog;

/// <summary>The list of minions that could work in a slot. Cards are dragged to the slot and back.</summary>
public sealed partial class WorkerPicker : View<WorkerPicker.VM>
{
    readonly DragDropController<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> controller;
    readonly MinionPicker picker;

    /// <param name="screen">Cards are dragged across this node.</param>
    /// <param name="slot">The cards are dropped on it.</param>
    /// <param name="margin">How far the slot's highlight reaches beyond its edges.</param>
    public WorkerPicker(Node screen, Node slot, float margin = 0)
    {
        controller = new(screen, () => new());
        picker = new(() => MakeDraggable(new AvatarTrainerSmallListItemView()));
        DropHighlight slotHighlight = new(), listHighlight = new();
        slotHighlight.Fill(-margin, -margin, -margin, -margin);
        listHighlight.Fill(-14, -14, -14, -14);
        controller.AddHighlight(slotHighlight, card => card != ViewModel.SelectedAvatar && !card.AvatarViewModel.HasTooManyCards);
        controller.AddHighlight(listHighlight, card => card == ViewModel.SelectedAvatar);
        slot.Add([slotHighlight, CreateDropTarget(slotHighlight, Choose)]);
        var list = new Stack { Children = [picker, listHighlight, CreateDropTarget(listHighlight, RemoveFromSlot)] };
        Children = [new Panel { PinnedTo = Anchors.Fill, Padding = new(24), Children = [list] }];
        Observe(vm => picker.Cards.Setup(vm.FilteredItems));
    }

    /// <summary>Called when a minion was dropped on the slot and accepted.</summary>
    public required Action Landed { get; init; }

    /// <summary>Called when a minion has too many shards for the slot.</summary>
    public required Action Refused { get; init; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        picker.Filter.Setup(viewModel.MinionFilterVM);
    }

    /// <summary>Makes an item outside the list clickable and draggable, too.</summary>
    public T MakeDraggable<T>(T item) where T : DraggableView<T, AvatarTrainerSmallListItemView.VM>
    {
        item.OnClick += (_, card, _) => ViewModel.ShowDetails(card);
        return controller.MakeDraggable(item);
    }

    /// <summary>A card that isn't accepted flies back.</summary>
    DropUI CreateDropTarget(DropHighlight highlight, Action<AvatarTrainerSmallListItemView.VM> drop)
    {
        var dropTarget = new DropUI();
        dropTarget.OnDropped += _ =>
        {
            if (controller.Dragged is { } card)
                drop(card);
        };
        dropTarget.AddDropBehaviour(highlight);
        return dropTarget;
    }

    void Choose(AvatarTrainerSmallListItemView.VM card)
    {
        if (card == ViewModel.SelectedAvatar)
            return;
        if (card.AvatarViewModel.HasTooManyCards)
        {
            Refused();
            return;
        }
        controller.Accept();
        ViewModel.SelectedAvatar = card;
        Landed();
    }

    void RemoveFromSlot(AvatarTrainerSmallListItemView.VM card)
    {
        // This hides the slot's card, which ends the drag without a flight back.
        if (card == ViewModel.SelectedAvatar)
            ViewModel.SelectedAvatar = null;
    }
}
