namespace Gallery;

/// <summary>The question before an action that can't be undone.</summary>
sealed class NoWayBack() : Entry("Screens")
{
    public override double ScreenshotDelay => 2.2;

    public override Node Create()
    {
        var shell = new SampleShell();
        var settings = shell.Settings();
        var screen = shell.Show(shell.Home(), settings);
        settings.DeleteAccount();
        return screen;
    }
}
