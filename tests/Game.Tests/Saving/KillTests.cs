/*
 * Repeats SaveKill's runs with killed programs and with several computers.
 */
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
        // Equality fails both for a needless question and for a missing one.
        var (questions, right) = await SaveKill.ComputersRun.Repeat(5, computers);
        Assert.Equal(questions, right);
    }
}
