namespace Brindlefog;

/// <summary>
/// To choose from the player's minions: what to see and in which order, and below it the cards.
/// <code>
/// var picker = new MinionPicker&lt;AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM&gt;(() => carrier.Follow(new()));
/// picker.Filter.Setup(vm.MinionFilterVM);
/// picker.Cards.Setup(vm.RosterViewModels);
/// </code>
/// </summary>
public sealed class MinionPicker<TEntry, T> : Column where TEntry : Node, IDynamicScrollListEntry<T> where T : Model
{
    /// <param name="create">Makes a card, and hands it what it needs of its screen.</param>
    public MinionPicker(Func<TEntry> create)
    {
        Grow = 1;
        Children = [Filter, (Cards = new CardList<TEntry, T>(create) { Grow = 1 })];
        Filter.Chosen = () => Cards.Offset = default;
    }

    public MinionFilterUI Filter { get; } = new();

    public CardList<TEntry, T> Cards { get; }
}
