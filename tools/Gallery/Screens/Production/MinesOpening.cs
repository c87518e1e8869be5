namespace Gallery;

/// <summary>The first visit: every door that can be opened bursts.</summary>
sealed class MinesOpening() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new DungeonUI.VM(shell.Production()));
    }
}
