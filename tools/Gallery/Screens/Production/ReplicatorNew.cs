namespace Gallery;

/// <summary>Nobody has been copied here yet.</summary>
sealed class ReplicatorNew() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Replicator.Open();
        return shell.Show(shell.Home(), new ReplicatorUI.VM(shell.Production()));
    }
}
