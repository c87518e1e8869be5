namespace Gallery;

/// <summary>A purchase was taken back after its diamonds were spent.</summary>
sealed class DiamondsOwed() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var screen = shell.Show(shell.Home());
        _ = new Currencies(new CurrencyConfig(), () => null, shell.Views, new CurrencyData(Currency.Diamond, -120), _ => { });
        return screen;
    }
}
