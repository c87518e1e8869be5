/*
 * Fills a tiny disk after the log file has been opened and then logs about 10 kB; the test passes
 * if neither logging nor closing throws.
 */
namespace Engine.Tests;

public class LogFileTests
{
    [Fact]
    public void On_a_full_disk_lines_are_lost_and_the_log_can_still_be_closed()
    {
        using var folder = new TemporaryFolder();
        using var disk = SmallDisk.TryMount(folder.Path, megabytes: 1);
        Assert.SkipWhen(disk is null, "Mounting a small disk needs Linux and root.");
        var log = new LogFile(new DataFolder(folder.Path));
        disk.Fill();
        for (var i = 0; i < 100; i++)
            Log.Info(new string('a', 100));
        log.Dispose();
    }
}
