/*
 * Shows the splash controller by itself, without a sample game.
 */
namespace Gallery;

sealed class Splash() : Entry("Screens")
{
    public override double ScreenshotDelay => 2.7;

    public override Node Create() => new SplashController();
}
