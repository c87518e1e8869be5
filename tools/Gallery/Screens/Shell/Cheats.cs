/*
 * Shows the developers' cheat menu on the home screen, working on the sample game's own features.
 */
namespace Gallery;

/// <summary>The menu for developers.</summary>
sealed class Cheats() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new CheatsViewModel(shell.Features, new(), shell.Features.Update, shell.Views));
    }
}
