/*
 * Tests DataFolder on a real disk: writes that are killed, concurrent or out of space, locks on
 * the folder and its files, and names that lead elsewhere. Each test case gets its own temporary
 * folder, deleted afterwards. The kill test starts this test program again as an EndlessWriter,
 * and the disk space tests mount a SmallDisk over the temporary folder, which is skipped where
 * mounting fails. A new DataFolder on the same path plays the part of a restarted program.
 */
using System.Diagnostics;

namespace Engine.Tests;

public sealed class DataFolderTests : IDisposable
{
    readonly TemporaryFolder temporary = new();

    public void Dispose() => temporary.Dispose();

    [Fact]
    public async Task Killing_the_process_during_a_write_does_not_damage_the_file()
    {
        var cancellation = TestContext.Current.CancellationToken;
        var folder = new DataFolder(temporary.Path);
        // The name under which DataFolder writes before the file replaces "save". If that name
        // changed, no hit would be counted and the test would fail after 100 tries.
        var unfinished = Path.Combine(temporary.Path, "save.new");

        // Only a kill during a write tests anything, so repeat until four have interrupted one.
        for (int tries = 0, hits = 0; hits < 4; tries++)
        {
            Assert.True(tries < 100, "Too few kills interrupted a write, so this test has checked nothing.");
            var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
            // With this variable set, the module initializer of the new process writes in a loop
            // and no tests run there.
            start.Environment[EndlessWriter.FolderVariable] = temporary.Path;
            using var writer = Process.Start(start)!;
            // Waits until the first write is complete, so there must be a readable file from here
            // on.
            Assert.Equal(EndlessWriter.Started, await writer.StandardOutput.ReadLineAsync(cancellation));
            // A random delay makes the kills land at different moments of a write.
            await Task.Delay(Random.Shared.Next(20), cancellation);
            writer.Kill();
            await writer.WaitForExitAsync(cancellation);
            if (File.Exists(unfinished))
                hits++;

            var content = folder.Read("save");
            Assert.NotNull(content);
            // Each round writes one byte value 300,000 times. A shorter file is a torn write, and
            // two different values are a mixture of two rounds.
            Assert.Equal(EndlessWriter.Length, content.Length);
            Assert.Single(content.Distinct());
        }
    }

    [Fact]
    public async Task The_last_of_many_concurrent_writes_wins()
    {
        var folder = new DataFolder(temporary.Path);
        // Select is lazy, so WhenAll starts the writes one after the other from 0 to 49, and 49 is
        // the last.
        var writes = Enumerable.Range(0, 50).Select(n => folder.WriteAsync("deep/down/save", new[] { (byte)n }));

        await Task.WhenAll(writes);

        Assert.Equal([49], folder.Read("deep/down/save"));
    }

    [Fact]
    public void Only_one_DataFolder_at_a_time_can_lock_a_folder()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "The folder stays locked until the process ends, and Windows can't delete it before.");
        var first = new DataFolder(temporary.Path);
        Assert.True(first.TryLock());
        // A second instance is refused even within the same process, while the owner may ask
        // again.
        Assert.False(new DataFolder(temporary.Path).TryLock());
        Assert.True(first.TryLock());
    }

    [Fact]
    public void Reserved_space_allows_saving_when_the_disk_is_full()
    {
        using var disk = SmallDisk.TryMount(temporary.Path, megabytes: 16);
        Assert.SkipWhen(disk is null, "Mounting a small disk needs Linux and root.");
        var folder = new DataFolder(temporary.Path);
        // Called once for all three days, so the reserve has to last through the later instances
        // and their writes.
        folder.ReserveSpace();
        folder.Write("save", new byte[4_000_000]);
        disk.Fill();

        for (byte day = 1; day <= 3; day++)
        {
            folder = new DataFolder(temporary.Path);
            Assert.Equal(4_000_000, folder.Read("save")!.Length);
            folder.Write("window", new byte[] { day });
            // Takes whatever space the small write has left free, so the save below depends on the
            // reserve.
            disk.Fill();
            folder.Write("save", Enumerable.Repeat(day, 4_000_000).ToArray());
            // Three quarters of the disk can't be free next to the save. The failed write must
            // neither damage the save nor use up the space for the next day.
            Assert.Throws<IOException>(() => folder.Write("cache", new byte[12_000_000]));
            disk.Fill();
            Assert.Equal([day], folder.Read("save")!.Distinct());
        }
    }

    [Fact]
    public void Reserved_space_does_not_prevent_the_next_start_on_a_small_disk()
    {
        using var disk = SmallDisk.TryMount(temporary.Path, megabytes: 5);
        Assert.SkipWhen(disk is null, "Mounting a small disk needs Linux and root.");
        for (byte day = 1; day <= 3; day++)
        {
            var folder = new DataFolder(temporary.Path);
            folder.EnsureWritable();
            folder.ReserveSpace();
            // The old cache stays until the new one is complete, so from the second day 2 *
            // 2,000,000 + 500,000 bytes are needed at times, out of 5 * 1,048,576 = 5,242,880. A
            // reserve that took much more than the rest would make this fail.
            folder.Write("cache", new byte[2_000_000]);
            folder.Write("save", Enumerable.Repeat(day, 500_000).ToArray());
            Assert.Equal([day], folder.Read("save")!.Distinct());
        }
    }

    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void Reserving_space_leaves_half_of_a_small_disk_free_for_the_server(int megabytes)
    {
        using var disk = SmallDisk.TryMount(temporary.Path, megabytes);
        Assert.SkipWhen(disk is null, "Mounting a small disk needs Linux and root.");
        new DataFolder(temporary.Path).ReserveSpace();
        // Throws if the space is missing, so no assertion is needed. For 5 megabytes it writes
        // 2,500,000 of 5,242,880 bytes.
        File.WriteAllBytes(Path.Combine(temporary.Path, "database"), new byte[megabytes * 500_000]);
    }

    [Fact]
    public async Task Reading_waits_for_a_locked_file_and_never_moves_it_to_a_backup()
    {
        var folder = new DataFolder(temporary.Path);
        folder.Write("save", new byte[] { 7 });
        var path = Path.Combine(temporary.Path, "save");

        Task<(byte[]? Value, bool IsDamaged)> read;
        using (File.Open(path, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            // Searches on another thread while the read below keeps trying and finally gives up
            // with an IOException.
            var search = Task.Run(new DataFolder(temporary.Path).FindLockedFile, TestContext.Current.CancellationToken);
            await Assert.ThrowsAnyAsync<IOException>(() => folder.ReadAsync("save", content => content));
            Assert.Equal(path, await search);
            // Starts while the file is locked but is awaited after the release. The delay gives it
            // time to run into the lock.
            read = folder.ReadAsync("save", content => content);
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }

        Assert.Equal([7], (await read).Value);
        Assert.Null(folder.FindLockedFile());
        // A backup would show up as a second file.
        Assert.Equal([path], Directory.GetFiles(temporary.Path));
    }

    [Fact]
    public void The_path_of_the_folder_may_end_with_a_slash()
    {
        new DataFolder(temporary.Path + Path.DirectorySeparatorChar).Write("save", new byte[] { 7 });

        Assert.Equal([7], new DataFolder(temporary.Path).Read("save"));
    }

    /// <summary>
    /// Path.Combine drops the folder when the name is an absolute path, so such names need a check
    /// of their own besides the one for "..".
    /// </summary>
    [Theory]
    [InlineData("../save")]
    [InlineData("/etc/hostname")]
    [InlineData("")]
    public void A_file_name_cannot_lead_out_of_the_folder(string name) =>
        Assert.Throws<ArgumentException>(() => new DataFolder(temporary.Path).Read(name));
}
