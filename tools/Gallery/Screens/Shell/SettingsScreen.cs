/*
 * Shows the settings on the home screen of a sample game.
 */
namespace Gallery;

sealed class SettingsScreen() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), shell.Settings());
    }
}
