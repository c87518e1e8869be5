using System.Diagnostics;
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class DataFolderTests : IDisposable
{
    readonly TemporaryFolder place = new();

    public void Dispose() => place.Dispose();

    [Fact]
    public async Task A_file_is_whole_whenever_the_program_is_killed()
    {
        var random = new Random(7);
        var kills = 0;
        var folder = new DataFolder(place.Path);
        for (var round = 0; round < 8; round++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
            start.Environment[EndlessWriter.Switch] = place.Path;
            using var writer = Process.Start(start)!;
            var waited = Stopwatch.StartNew();
            while (!File.Exists(Path.Combine(place.Path, "save")) && waited.Elapsed.TotalSeconds < 20)
                await Task.Delay(5, TestContext.Current.CancellationToken);
            await Task.Delay(random.Next(100, 160), TestContext.Current.CancellationToken);
            writer.Kill();
            await writer.WaitForExitAsync(TestContext.Current.CancellationToken);
            if (File.Exists(Path.Combine(place.Path, "save.new"))) kills++;

            var content = folder.Read("save");
            Assert.NotNull(content);
            Assert.Equal(EndlessWriter.Length, content.Length);
            Assert.Single(content.Distinct());
        }

        Assert.True(kills > 0, "No kill fell into the middle of a write, so nothing was tried.");
    }

    [Fact]
    public async Task The_last_of_many_quick_writes_is_what_stays()
    {
        var folder = new DataFolder(place.Path);
        var writes = Enumerable.Range(0, 50).Select(n => folder.WriteAsync("deep/down/save", new[] { (byte)n }));

        await Task.WhenAll(writes);

        Assert.Equal([49], folder.Read("deep/down/save"));
    }

    [Theory]
    [InlineData("../save")]
    [InlineData("/etc/hostname")]
    [InlineData("")]
    public void A_name_cannot_lead_out_of_the_folder(string name) =>
        Assert.Throws<ArgumentException>(() => new DataFolder(place.Path).Read(name));
}
