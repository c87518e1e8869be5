/*
 * Shows the daily spin screen, once at rest and once while the wheel turns. Both entries set the
 * number of spins before they create the view model.
 */
namespace Gallery;

/// <summary>With some saved spins. The next free one is hours away.</summary>
sealed class Wheel() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        shell.Features.Currencies.Spins = 7;
        shell.Features.DailySpins.ClaimFreeSpin();
        // Drops what the free spin has won, so that no reward is left pending.
        shell.Features.Save.Rewards.CurrencyRewards.Clear();
        return shell.Show(shell.Home(), new DailySpinUI.VM(shell.Features.DailySpins, shell.Features.Currencies, shell.Features.Ads, shell.Views));
    }
}

sealed class WheelTurning() : Entry("Screens")
{
    public override double ScreenshotDelay => 2;

    public override Node Create()
    {
        var shell = new SampleShell();
        shell.Features.Currencies.Spins = 8;
        var screen = new DailySpinUI.VM(shell.Features.DailySpins, shell.Features.Currencies, shell.Features.Ads, shell.Views);
        var stage = shell.Show(shell.Home(), screen);
        // The spin starts after the screen is shown, and the delay above lets it run before the
        // picture.
        screen.TrySpin(1);
        return stage;
    }
}
