/*
 * Shows the details of the first replicator slot with a minion selected and souls raised step by
 * step.
 */
namespace Gallery;

/// <summary>With a minion inside, and half of the souls paid.</summary>
sealed class ReplicatorSlot() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Replicator.Open();
        var slot = shell.Features.Replicator.Slots[0];
        slot.Upgrade(20);
        var screen = new ReplicatorSlotDetailUI.VM(slot, shell.Production());
        // Selected before the amount is raised; First throws if no card fits.
        screen.Picker.SelectedAvatar = screen.Picker.FilteredItems.First(card => card.CanDrag && !card.AvatarViewModel.HasTooManyCards);
        for (var i = 0; i < 9; i++)
            screen.IncreaseSpendAmount();
        return shell.Show(shell.Home(), screen);
    }
}
