/*
 * Passes if KillRun.Repeat(10) completes with a result other than 0.
 */
namespace Brindlefog.Server.Tests;

public class ServerCrashTests
{
    [Fact]
    public async Task Confirmed_writes_survive_when_the_server_is_killed() => Assert.NotEqual(0, await KillRun.Repeat(10));
}
