namespace Gallery;

sealed class Splash() : Entry("Screens")
{
    public override double Ready => 2.7;

    public override Node Create() => new SplashController();
}
