/*
 * Compares what the first mine holds before and after an absence of two hours, which is simulated
 * by minimising, sleeping or closing a whole game session. Each case must end with the same gain,
 * whichever way the session learns about the lost time.
 */
namespace Brindlefog.Tests;

/// <summary>Mines work while the game is closed, however it was closed.</summary>
public sealed class OfflineProductionTests : IDisposable
{
    readonly TestSession game = new();

    Building Mine => game.Session.Features.Dungeon.Buildings[0];

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("the window is minimised")]
    [InlineData("the laptop is closed")]
    [InlineData("the program is closed")]
    [InlineData("the clock has been a month ahead")]
    public void Mines_produce_for_exactly_the_time_that_the_player_was_away(string reason)
    {
        var absence = TimeSpan.FromHours(2);
        game.Play();
        if (reason == "the clock has been a month ahead")
        {
            // The jump forward and back happens before the mines are unlocked, so a wrong date
            // left behind by it would distort the normal absence that follows.
            game.MinimiseFor(TimeSpan.FromDays(30));
            game.WaitUntilPlaying();
            game.MinimiseFor(TimeSpan.FromDays(-30));
            game.WaitUntilPlaying();
        }
        game.Session.Features.Dungeon.ForcedUnlock();
        // Makes room in the full storage, which could otherwise not show any production.
        Mine.Collect();
        var previousAmount = Mine.Amount;
        switch (reason)
        {
            case "the laptop is closed":
                game.SleepFor(absence);
                break;
            case "the program is closed":
                // The save must be finished before the clock moves, because the reopened game has
                // nothing else to tell when it was closed.
                game.Stage.Run(game.Session.Save());
                game.Clock.Advance(absence);
                game.Reopen();
                break;
            default:
                game.MinimiseFor(absence);
                break;
        }
        game.WaitUntilPlaying();
        // 75 an hour. The frames before and after add a little.
        Assert.InRange(Mine.Amount - previousAmount, 149.9, 155);
    }
}
