namespace Gallery;

/// <summary>Something can't be done without the server, and that doesn't answer.</summary>
sealed class NoConnection() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new ConnectionPopupUI.VM(shell.Views, new("http://server.example"), () => { }));
    }
}
