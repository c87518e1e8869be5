namespace Gallery;

/// <summary>The profile of another player, opened from a ranking.</summary>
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
