namespace Brindlefog.Tests;

public class DamagedFilesTests
{
    [Fact]
    public async Task The_game_starts_and_has_everything_whichever_page_the_server_lost() => Assert.NotEqual(0, await SaveKill.PageRun.Repeat(100, _ => { }));

    [Fact]
    public Task Whatever_one_good_copy_holds_survives_damaged_files() => SaveKill.DamageRun.Repeat(20);
}
