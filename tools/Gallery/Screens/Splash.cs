/*
 * Shows the splash controller alone, with its own Ready value of 2.7.
 */
using Brindlefog.Shell.Screens;

namespace Gallery.Screens;

sealed class Splash : Entry
{
    public override double Ready => 2.7;

    public override Node Create() => new SplashController();
}
