namespace Brindlefog;

/// <summary>
/// To choose from the player's minions: what to see and in which order, and below it the cards.
/// <code>
/// var picker = new MinionPicker(() => carrier.Follow(new()));
/// picker.Filter.Setup(vm.MinionFilterVM);
/// picker.Cards.Setup(vm.RosterViewModels);
/// </code>
/// </summary>
public sealed class MinionPicker : Column
{
    /// <param name="create">Makes a card, and hands it what it needs of its screen.</param>
    public MinionPicker(Func<AvatarTrainerSmallListItemView> create)
    {
        Grow = 1;
        Children = [Filter, (Cards = new(create) { Grow = 1 })];
        Filter.Chosen = () => Cards.Offset = default;
    }

    public MinionFilterUI Filter { get; } = new();

    public CardList<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> Cards { get; }
}
