/*
 * Starts the repeated save runs of SaveKill; the first two must also return something other than
 * zero, so an empty result fails.
 */
namespace Brindlefog.Tests;

public class KillTests
{
    [Fact]
    public async Task The_last_save_survives_a_killed_program() => Assert.NotEqual(0, await SaveKill.KillRun.Repeat(10));

    [Fact]
    public async Task The_game_starts_and_has_everything_whichever_page_the_server_lost() => Assert.NotEqual(0, await SaveKill.PageRun.Repeat(100, _ => { }));

    [Fact]
    public Task Whatever_one_good_copy_holds_survives_damaged_files() => SaveKill.DamageRun.Repeat(20);
}
