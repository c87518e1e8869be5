namespace Brindlefog;

/// <summary>
/// Shows a squad. All other minions are in <see cref="Roster"/>, which the screen adds elsewhere. Cards are dragged from one to
/// the other.
/// </summary>
public sealed partial class SquadSetupUI : View<SquadSetupUI.VM>
{
    readonly DragDropController<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> controller;
    readonly MinionPicker picker;
    readonly SquadField squadField;
    (VM ViewModel, int SquadIndex) shownSquad;
    bool isDropping;

    /// <param name="screen">Cards are dragged across this node.</param>
    public SquadSetupUI(Node screen)
    {
        controller = new(screen, () => new());
        picker = new(() => MakeDraggable(new AvatarTrainerSmallListItemView()));
        Children = [squadField = new SquadField(() => MakeDraggable(new SquadMemberView()))];
        squadField.Add(CreateDropTarget(squadField.DropHighlight, AddToSquad));

        var rosterHighlight = new DropHighlight();
        rosterHighlight.Fill(-20, -24, -20, -20);
        Roster = new Stack { Grow = 1, Children = [picker, rosterHighlight, CreateDropTarget(rosterHighlight, RemoveFromSquad)] };
        controller.AddHighlight(squadField.DropHighlight, card => !card.IsInViewedSquad);
        controller.AddHighlight(rosterHighlight, card => card.IsInViewedSquad);

        Observe(vm => ShowSquad(vm.SquadViewModels));
        // The tutorial disables the details and explains everything itself.
        Observe(vm => squadField.IsHintHidden = !vm.IsShowDetailsEnabled);
        Observe(vm => squadField.IsSentToRaids = vm.IsSentToRaids);
        var shop = new ShopCard(() => ViewModel.VisitShop());
        picker.Cards.Footer = shop;
        Observe(vm => shop.Active = vm.HasShop);
        Observe(vm => picker.Cards.Setup(vm.RosterViewModels));
    }

    /// <summary>All minions outside the squad.</summary>
    public Node Roster { get; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        picker.Filter.Setup(viewModel.MinionFilterVM);
    }

    T MakeDraggable<T>(T item) where T : DraggableView<T, AvatarTrainerSmallListItemView.VM>
    {
        item.OnClick += (_, card, _) => ViewModel.ShowDetails(card);
        return controller.MakeDraggable(item);
    }

    /// <summary>A card that is accepted leaves its old list, which ends the drag. If the squad is full, the card flies back.</summary>
    DropUI CreateDropTarget(DropHighlight highlight, Action<AvatarTrainerSmallListItemView.VM> drop)
    {
        var zone = new DropUI();
        zone.OnDropped += _ =>
        {
            if (controller.Dragged is not { } card || !highlight.IsDropAllowed)
                return;
            isDropping = true;
            drop(card);
            isDropping = false;
        };
        zone.AddDropBehaviour(highlight);
        return zone;
    }

    void AddToSquad(AvatarTrainerSmallListItemView.VM card)
    {
        card.AddToSquad();
        if (!ViewModel.SquadViewModels.Contains(card))
            squadField.Refuse(Stage!.Pointer.Position);
    }

    void RemoveFromSquad(AvatarTrainerSmallListItemView.VM card)
    {
        card.RemoveFromSquad();
        // The filter may hide the card.
        if (ViewModel.RosterViewModels.Contains(card))
            picker.Cards.GetCard(card).PunchScale(.08f, .25);
    }

    void ShowSquad(IReadOnlyList<AvatarTrainerSmallListItemView.VM> squad)
    {
        var current = (ViewModel, ViewModel.SquadIndex);
        if (shownSquad != current)
            squadField.Clear();
        shownSquad = current;
        squadField.Setup(squad, isDropping ? Stage!.Pointer.Position : null);
    }
}
