namespace Brindlefog;

/// <summary>
/// A filter, and below it the cards of the minions from which the player chooses.
/// <code>
/// var picker = new MinionPicker(() => controller.MakeDraggable(new()));
/// picker.Filter.Setup(vm.MinionFilterVM);
/// picker.Cards.Setup(vm.RosterViewModels);
/// </code>
/// </summary>
public sealed class MinionPicker : Column
{
    /// <param name="create">Creates a card that is already connected to the screen's drag and drop.</param>
    public MinionPicker(Func<AvatarTrainerSmallListItemView> create)
    {
        Grow = 1;
        Children = [Filter, (Cards = new(create) { Grow = 1 })];
        Filter.Changed = () => Cards.Offset = default;
    }

    public MinionFilterUI Filter { get; } = new();

    public CardList<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> Cards { get; }
}
