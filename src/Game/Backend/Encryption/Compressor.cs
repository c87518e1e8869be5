/*
 * Packs and unpacks bytes in memory, either as raw Deflate or as GZip. Both packing methods share
 * one helper and differ only in the stream they hand it.
 */
using System.IO.Compression;

namespace Brindlefog;

static class Compressor
{
    public static byte[] Compress(ReadOnlySpan<byte> bytes) => CompressWith(bytes, output => new DeflateStream(output, CompressionLevel.Optimal));

    /// <summary>The format for HTTP requests.</summary>
    public static byte[] ToGZip(ReadOnlySpan<byte> bytes) => CompressWith(bytes, output => new GZipStream(output, CompressionLevel.Optimal));

    /// <summary>
    /// Reads only what Compress writes, because the GZip format adds a header that a raw Deflate
    /// reader rejects.
    /// </summary>
    public static byte[] Decompress(byte[] bytes)
    {
        using var inflate = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        inflate.CopyTo(plain);
        return plain.ToArray();
    }

    static byte[] CompressWith(ReadOnlySpan<byte> bytes, Func<Stream, Stream> createStream)
    {
        using var compressed = new MemoryStream();
        // Disposing the stream writes the last compressed block, so this must happen before
        // ToArray, which still works on the closed MemoryStream.
        using (var stream = createStream(compressed))
            stream.Write(bytes);
        return compressed.ToArray();
    }
}
