/*
 * Shows the loading screen and sets its first progress bar to 62 percent by hand.
 */
namespace Gallery;

sealed class LoadingScreen() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Loading());
    }

    public override void Use(TestStage stage, Node shown) =>
        shown.FindDescendants<ProgressBar>().First().Fraction = .62f;
}
