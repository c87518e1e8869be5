namespace Gallery;

/// <summary>A popup with two answers, as the back key on the home screen brings it.</summary>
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
