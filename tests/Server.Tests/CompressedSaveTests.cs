/*
 * Checks that a compressed save is judged by what it unpacks to, and that a refused one leaves the
 * stored save untouched.
 */
using System.IO.Compression;

namespace Brindlefog.Server.Tests;

public class CompressedSaveTests
{
    /// <summary>A small request may unpack to a huge save.</summary>
    [Fact]
    public async Task A_compressed_save_is_limited_by_its_uncompressed_size()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // This save is accepted and must still be there after the refusals.
        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"gold":1}}""", zip: Zip)).Status);
        (int Length, Func<byte[], byte[]> Zip, int Status)[] cases =
        [
            (4_100_000, Zip, 413),
            (50_000_000, Zip, 413),
            (10, body => body, 400),
            (500_000, body => Zip(body)[..^100], 401),
        ];
        // Repeated letters shrink to a tiny body, yet both huge saves get 413. Ten letters sent
        // without compression get 400.
        foreach (var (length, zip, status) in cases)
            Assert.Equal(status, (await player.Post("/client-data", $$$"""{"data":{"text":"{{{new string('x', length)}}}"}}""", zip: zip)).Status);

        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        // Only saves may be compressed.
        Assert.Equal(400, (await server.Stranger().Post("/users/login", """{"id":"1","pin":"1"}""", zip: Zip)).Status);
    }

    static byte[] Zip(byte[] body)
    {
        using var zipped = new MemoryStream();
        // The inner `using` must end before `ToArray`, since closing the stream writes the last
        // block and the trailer.
        using (var gzip = new GZipStream(zipped, CompressionLevel.Fastest))
            gzip.Write(body);
        return zipped.ToArray();
    }
}
