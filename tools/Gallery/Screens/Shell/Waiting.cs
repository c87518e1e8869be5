/*
 * Shows the loading overlay together with the home screen of a fresh sample shell.
 */
namespace Gallery;

/// <summary>Waiting for the server.</summary>
sealed class Waiting() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new LoadingOverlayUI.VM());
    }
}
