namespace Brindlefog;

/// <summary>The list of minions that could work in a slot. Cards are dragged to the slot and back.</summary>
public sealed partial class WorkerPicker : View<WorkerPicker.VM>
{
    readonly DragDropController<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> carrier;
    readonly MinionPicker picker;

    /// <param name="screen">Cards are dragged across this node.</param>
    /// <param name="place">The slot, on which the cards are dropped.</param>
    /// <param name="around">How far the slot's drop light reaches beyond its edges.</param>
    public WorkerPicker(Node screen, Node place, float around = 0)
    {
        carrier = new(screen, () => new());
        picker = new(() => MakeDraggable(new AvatarTrainerSmallListItemView()));
        DropHighlight placeLight = new(), listLight = new();
        placeLight.Fill(-around, -around, -around, -around);
        listLight.Fill(-14, -14, -14, -14);
        carrier.AddHighlight(placeLight, card => card != ViewModel.SelectedAvatar && !card.AvatarViewModel.HasTooManyCards);
        carrier.AddHighlight(listLight, card => card == ViewModel.SelectedAvatar);
        place.Add([placeLight, Zone(placeLight, Choose)]);
        Children = [new Panel { PinnedTo = Anchors.Fill, Padding = new(24), Children = [new Stack { Children = [picker, listLight, Zone(listLight, TakeBack)] }] }];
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
        return carrier.MakeDraggable(item);
    }

    /// <summary>A card that isn't accepted flies back.</summary>
    DropUI Zone(DropHighlight light, Action<AvatarTrainerSmallListItemView.VM> drop)
    {
        var zone = new DropUI();
        zone.OnDropped += _ =>
        {
            if (carrier.Dragged is { } card)
                drop(card);
        };
        zone.AddDropBehaviour(light);
        return zone;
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
        carrier.Accept();
        ViewModel.SelectedAvatar = card;
        Landed();
    }

    void TakeBack(AvatarTrainerSmallListItemView.VM card)
    {
        if (card == ViewModel.SelectedAvatar)
            ViewModel.SelectedAvatar = null;
    }
}
