namespace Gallery;

/// <summary>Somebody has lost, and Tonka knows why.</summary>
sealed class HintPopup() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new HintUI.VM(new(ShippedConfiguration.Whole.Hints.Hints[2], new()), shell.Views));
    }
}
