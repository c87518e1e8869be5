/*
 * Shows the armoury in a panel of fixed size. The features of the sample shell are filled with
 * artefacts before the view is set up with them.
 */
namespace Gallery;

/// <summary>The artefacts that no minion wears.</summary>
sealed class ArtefactCards() : Entry("Elements")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        SampleArtefacts.Fill(shell.Features);
        var view = new ArmouryView(() => new()) { Grow = 1 };
        view.Setup(new(shell.Features.Artefacts, shell.Features.Currencies, shell.Views));
        return new Panel { Width = 1220, Height = 1000, Children = [view] };
    }
}
