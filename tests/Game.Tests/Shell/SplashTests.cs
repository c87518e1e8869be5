namespace Brindlefog.Tests;

public sealed class SplashTests
{
    /// <param name="exists">Seconds until there is anything to see behind the intro.</param>
    /// <param name="ready">Seconds until the next screen is ready. The intro lasts at least one second.</param>
    /// <param name="end">Seconds until the intro ends.</param>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(.5, 1.5, 1.5)]
    [InlineData(.5, 1000, 5.3)]
    [InlineData(8, 1000, 8)]
    public void The_intro_can_end_early_but_never_before_there_is_something_to_see_behind_it(double exists, double ready, double end)
    {
        using var stage = new TestStage(320, 180);
        var start = stage.Loop.RealTime;
        var isOver = false;
        stage.Show(new SplashController
        {
            NextScreenShown = () => isOver = true,
            HasNextScreen = () => stage.Loop.RealTime - start >= exists,
            ShouldEndEarly = () => stage.Loop.RealTime - start >= ready,
        });
        stage.WaitUntil(() => isOver);
        Assert.Equal(end, stage.Loop.RealTime - start, .15);
    }
}
