/*
 * Shows the currency bar while collected gold flies to it from the middle of the screen.
 */
namespace Gallery;

/// <summary>Right after the player has collected some gold.</summary>
sealed class CurrencyBar() : Entry("Screens")
{
    /// <summary>
    /// The gold starts at .1 seconds, so the picture is taken .35 seconds into the animation.
    /// </summary>
    public override double ScreenshotDelay => .45;

    public override Node Create()
    {
        var shell = new SampleShell();
        var screen = shell.Show(shell.Home());
        var currencies = shell.Features.Currencies;
        var bar = screen.FindDescendants<CurrencyUI>().First();
        var chest = new Node { PinnedTo = Anchors.Center, Size = new(10) };
        // The chest is only a small node that marks where the gold starts.
        chest.After(.1, () =>
        {
            bar.AnimateGoldIncrease(chest, 20);
            currencies.Gold += 1500;
        });
        return new Node { PinnedTo = Anchors.Fill, Children = [screen, chest] };
    }
}
