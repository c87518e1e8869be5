namespace Gallery;

/// <summary>Somebody has lost, and Tonka knows why.</summary>
class HintPopup() : Entry("Screens")
{
    /// <summary>Which picture goes with it.</summary>
    protected virtual int Slate => 3;

    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new HintUI.VM(new(ShippedConfiguration.Whole.Hints.Hints.First(hint => hint.SpriteId == Slate), new()), shell.Views));
    }
}

sealed class HintToGrow : HintPopup
{
    protected override int Slate => 6;
}

sealed class HintToTakeThePortal : HintPopup
{
    protected override int Slate => 7;
}
