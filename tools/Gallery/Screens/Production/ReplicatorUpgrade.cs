/*
 * Shows the upgrade popup of the first replicator slot, with the chosen level changed by one.
 */
namespace Gallery;

sealed class ReplicatorUpgrade() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Replicator.Open();
        var popup = new SlotUpgradeUI.VM(shell.Features.Replicator.Slots[0], SlotUpgradeTexts.Replicator, shell.Production());
        popup.ChangeLevel(1);
        return shell.Show(shell.Home(), popup);
    }
}
