/*
 * Opens two hosts on one data folder and checks that the second is refused with the
 * already-running error and gets no way to restore accounts.
 */
using Brindlefog.Program;

namespace Brindlefog.Tests;

public class SecondInstanceTests
{
    [Fact]
    public async Task A_second_instance_refuses_to_start_with_the_data_folder_of_the_first()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "The folder stays locked until the process ends, and Windows can't delete a locked folder.");
        var folder = Directory.CreateTempSubdirectory("brindlefog-");
        string[] options = ["--data", folder.FullName];
        await using (var first = new GameHost(new(options)))
        await using (var second = new GameHost(new(options)))
        {
            await first.Open();

            var exception = await Assert.ThrowsAsync<StartupException>(second.Open);

            Assert.Equal(LC.POPUP_TITLE_ALREADY_RUNNING, exception.Title);
            Assert.Null(second.RestoreAccount);
        }
        // Both hosts are disposed when the block above ends, so neither uses the folder any more.
        folder.Delete(recursive: true);
    }
}
