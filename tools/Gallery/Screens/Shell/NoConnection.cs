/*
 * Shows the connection popup on the home screen, with a callback that does nothing.
 */
namespace Gallery;

sealed class NoConnection() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new ConnectionPopupUI.VM(shell.Views, new("http://server.example"), () => { }));
    }
}
