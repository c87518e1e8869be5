/*
 * Shows the home screen of a fresh sample game, without a popup.
 */
namespace Gallery;

sealed class Home() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home());
    }
}
