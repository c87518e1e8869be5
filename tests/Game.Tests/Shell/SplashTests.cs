namespace Brindlefog.Tests;

public sealed class SplashTests
{
    /// <param name="news">Seconds until there is something to see behind it; it stays for a second at least.</param>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1.5, 1.5)]
    [InlineData(1000, 5.3)]
    public void It_ends_when_something_waits_behind_it_and_with_its_story_at_the_latest(double news, double end)
    {
        using var stage = new TestStage(320, 180);
        var start = stage.Loop.RealTime;
        var isOver = false;
        stage.Show(new SplashController { Leaving = () => isOver = true, IsInTheWay = () => stage.Loop.RealTime - start >= news });
        stage.WaitUntil(() => isOver);
        Assert.Equal(end, stage.Loop.RealTime - start, .15);
    }
}
