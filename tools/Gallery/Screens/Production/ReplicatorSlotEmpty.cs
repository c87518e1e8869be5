/*
 * Shows the first replicator slot without a minion, then drags a suitable card from the list.
 */
namespace Gallery;

/// <summary>A free slot, while a card is dragged to it.</summary>
sealed class ReplicatorSlotEmpty() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Replicator.Open();
        var replicator = shell.Features.Replicator;
        // Set before the view model is created, so that it finds this order from the start.
        replicator.FilterData.SortType = SortType.Usability;
        return shell.Show(shell.Home(), new ReplicatorSlotDetailUI.VM(replicator.Slots[0], shell.Production()));
    }

    public override void Use(TestStage stage, Node shown)
    {
        // Gives the list time to appear before its cards are searched.
        stage.Wait(.4);
        var card = shown.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true)
            .First(card => card.ViewModel.CanDrag && !card.ViewModel.AvatarViewModel.HasTooManyCards);
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), new(560, 620));
    }
}
