namespace Gallery;

/// <summary>Somebody from a ranking, with all that is known about him.</summary>
sealed class OtherPlayer() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell(server: new SampleServer());
        var home = shell.Home();
        var stage = shell.Show(home);
        home.ShowPlayer("2");
        return stage;
    }
}
