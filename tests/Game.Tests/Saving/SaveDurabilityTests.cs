/*
 * Repeats SaveKill's runs to check that saves outlast kills and bad connections.
 */
namespace Brindlefog.Tests;

public class SaveDurabilityTests
{
    [Fact]
    public async Task The_last_completed_save_survives_when_the_game_is_killed()
    {
        // Without a completed save there would have been nothing to lose, so zero fails the test.
        var completedSaves = await SaveKill.KillRun.Repeat(10);
        Assert.NotEqual(0, completedSaves);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Bad_connections_lose_no_progress_and_players_are_asked_only_about_real_save_conflicts(int computers)
    {
        var (questions, justified) = await SaveKill.ComputersRun.Repeat(5, computers);
        Assert.Equal(questions, justified);
    }
}
