/*
 * Shows the home screen of a new sample shell with the loading overlay added.
 */
using Brindlefog.Shell.Screens;

namespace Gallery.Screens;

/// <summary>The server is thinking.</summary>
sealed class Waiting : Entry
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new LoadingOverlayUI.VM());
    }
}
