/*
 * Opens the upgrade view for the player's first artefact. SampleArtefacts.Fill has to run first,
 * since the view takes AllArtefacts[0].
 */
namespace Gallery;

/// <summary>An artefact that can be upgraded or sold.</summary>
class ArtefactForge() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        SampleArtefacts.Fill(shell.Features);
        var features = shell.Features;
        return shell.Show(shell.Home(), new ArtefactUpgradeView.VM(features.Artefacts.AllArtefacts[0], features.Artefacts, features.Currencies, shell.Views));
    }
}
