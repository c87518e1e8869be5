namespace Brindlefog.Tests.Shell.Saving;

public class KillTests
{
    [Fact]
    public async Task The_last_save_survives_a_killed_program() => Assert.NotEqual(0, await SaveKill.KillRun.Repeat(10));
}
