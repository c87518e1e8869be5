/*
 * Shows the home screen of the sample shell without further preparation.
 */
namespace Gallery.Screens;

sealed class Home : Entry
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home());
    }
}
