/*
 * Shows the loading screen with its progress bar at 62 percent, set by hand once the screen is
 * there.
 */
using Brindlefog.Shell.Screens;

namespace Gallery.Screens;

sealed class LoadingScreen : Entry
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Loading());
    }

    public override void Use(Engine.Testing.TestStage stage, Node shown) =>
        shown.FindBelow<ProgressBar>().First().Fraction = .62f;
}
