namespace Gallery;

/// <summary>A purchase was refunded after its diamonds were spent.</summary>
sealed class DiamondsOwed() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var screen = shell.Show(shell.Home());
        shell.Features.Currencies.Diamonds = -120;
        return screen;
    }
}
