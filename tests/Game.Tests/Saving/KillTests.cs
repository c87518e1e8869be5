namespace Brindlefog.Tests;

public class KillTests
{
    [Fact]
    public async Task The_last_save_survives_a_killed_program() => Assert.NotEqual(0, await SaveKill.KillRun.Repeat(10));

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Nothing_is_lost_on_several_computers_and_bad_lines_and_nobody_is_asked_without_need(int computers)
    {
        var (questions, right) = await SaveKill.ComputersRun.Repeat(5, computers);
        Assert.Equal(questions, right);
    }

    [Fact]
    public async Task The_game_starts_and_has_everything_whichever_page_the_server_lost() => Assert.NotEqual(0, await SaveKill.PageRun.Repeat(100, _ => { }));

    [Fact]
    public Task Whatever_one_good_copy_holds_survives_damaged_files() => SaveKill.DamageRun.Repeat(20);
}
