using System.IO.Compression;

namespace Brindlefog;

static class Compressor
{
    public static byte[] Compress(ReadOnlySpan<byte> bytes) => Write(bytes, target => new DeflateStream(target, CompressionLevel.Optimal));

    /// <summary>The format for HTTP requests.</summary>
    public static byte[] ToGZip(ReadOnlySpan<byte> bytes) => Write(bytes, target => new GZipStream(target, CompressionLevel.Optimal));

    public static byte[] Decompress(byte[] bytes)
    {
        using var inflate = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        inflate.CopyTo(plain);
        return plain.ToArray();
    }

    static byte[] Write(ReadOnlySpan<byte> bytes, Func<Stream, Stream> compress)
    {
        using var compressed = new MemoryStream();
        using (var stream = compress(compressed))
            stream.Write(bytes);
        return compressed.ToArray();
    }
}
