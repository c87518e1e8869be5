/*
 * Shows the credits in front of the home screen of a sample player.
 */
using Brindlefog.Shell.Screens;

namespace Gallery.Screens;

sealed class Credits : Entry
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new CreditsUI.VM(shell.Views));
    }
}
