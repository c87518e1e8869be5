/*
 * Shows the trainer's tab with artefacts in front of the home screen. Subclasses override Fill to
 * change what the player owns.
 */
namespace Gallery;

class Armoury() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        SampleMinions.Fill(shell.Features);
        Fill(shell.Features);
        var trainer = shell.Trainer();
        trainer.ShowArtefacts();
        return shell.Show(shell.Home(), trainer);
    }

    protected virtual void Fill(Features features) => SampleArtefacts.Fill(features);
}
