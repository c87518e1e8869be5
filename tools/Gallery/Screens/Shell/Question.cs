namespace Gallery;

/// <summary>A popup with two answers, as Escape opens it on the home screen.</summary>
sealed class Question() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var home = shell.Home();
        var screen = shell.Show(home);
        home.Close();
        return screen;
    }
}
