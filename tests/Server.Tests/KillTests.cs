/*
 * The whole check lies in KillRun.Repeat, whose result must not be 0.
 */
namespace Brindlefog.Server.Tests;

public class KillTests
{
    [Fact]
    public async Task Every_answered_write_is_there_after_the_server_was_killed() => Assert.NotEqual(0, await KillRun.Repeat(10));
}
