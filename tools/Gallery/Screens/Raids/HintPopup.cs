/*
 * Shows a hint popup on the home screen. Subclasses override only SpriteId, by which Create looks
 * up the hint in the shipped configuration; First throws if no hint has that number.
 */
namespace Gallery;

/// <summary>Tonka's advice after a defeat.</summary>
class HintPopup() : Entry("Screens")
{
    /// <summary>The number of the hint's picture.</summary>
    protected virtual int SpriteId => 3;

    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new HintUI.VM(new(ShippedConfiguration.Shared.Hints.Hints.First(hint => hint.SpriteId == SpriteId), new()), shell.Views));
    }
}

sealed class HintToGrow : HintPopup
{
    protected override int SpriteId => 6;
}

sealed class HintToTakeThePortal : HintPopup
{
    protected override int SpriteId => 7;
}
