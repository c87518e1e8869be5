/*
 * Shows the credits on the home screen of a sample game.
 */
namespace Gallery;

sealed class Credits() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new CreditsUI.VM(shell.Views));
    }
}
