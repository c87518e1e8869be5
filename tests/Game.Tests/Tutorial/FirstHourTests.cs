namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class FirstHourTests : IDisposable
{
    readonly TestSession game = new() { ShowTutorial = true };

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_does_what_the_circle_shows_has_beaten_Gerkin_within_four_minutes()
    {
        game.Play();
        var player = new ObedientPlayer(game);
        var start = player.Time;
        player.PlayUntil(() => game.Run.Features.Tutorial.IsComplete);
        Assert.Equal(5, game.Run.Features.Raids.MainRaid.MaxStageIndex);
        Assert.InRange(player.Time - start, 60, 240);
    }
}
