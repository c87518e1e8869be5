/*
 * Shows the replicator screen with sample minions, but without starting any slot.
 */
namespace Gallery;

/// <summary>Before the first copy.</summary>
sealed class ReplicatorNew() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Replicator.Open();
        return shell.Show(shell.Home(), new ReplicatorUI.VM(shell.Production()));
    }
}
