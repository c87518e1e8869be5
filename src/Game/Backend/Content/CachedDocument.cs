using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>A large document from the server. It is stored in a file and downloaded only when the server has another edition.</summary>
/// <param name="folder">Null if nothing can be stored.</param>
sealed class CachedDocument(DataFolder? folder, string fileName)
{
    const int DigestLength = SHA256.HashSizeInBytes;

    /// <param name="source">Identifies the server, because a document is valid only for the server that it came from.</param>
    /// <param name="edition">Different for each content.</param>
    /// <param name="parse">
    /// Parses the content, on another thread. The flag tells whether it was just downloaded. If the new content can't be parsed, the
    /// previous edition stays in use until the next start.
    /// </param>
    public async Task<T> Get<T>(string source, string edition, Func<Task<byte[]>> load, Func<byte[], bool, T> parse)
    {
        var wanted = Digest(edition, []);
        var kept = folder is null ? null : await Read(source);
        if (kept is { } known && known.Edition.AsSpan().SequenceEqual(wanted))
            return await Task.Run(() => parse(known.Content, false));
        var content = await load();
        try
        {
            var document = await Task.Run(() => parse(content, true));
            if (folder is not null)
                Save(source, [.. wanted, .. content]).Forget();
            return document;
        }
        catch (JsonException exception) when (kept is not null)
        {
            Log.Error($"Version {edition} of {fileName} can't be read, so the previous one is still used: {exception.Message}");
            return await Task.Run(() => parse(kept.Value.Content, false));
        }
    }

    /// <summary>The file begins with a hash that also detects damage, followed by the hash of the edition.</summary>
    async Task<(byte[] Edition, byte[] Content)?> Read(string source)
    {
        try
        {
            return await folder!.ReadAsync(fileName) is { Length: > 2 * DigestLength } file && file[DigestLength..] is var rest
                && Digest(source, rest).AsSpan().SequenceEqual(file.AsSpan(0, DigestLength))
                    ? (rest[..DigestLength], rest[DigestLength..])
                    : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be read: {exception.Message}");
            return null;
        }
    }

    async Task Save(string source, byte[] rest)
    {
        try
        {
            await folder!.WriteAsync(fileName, (byte[])[.. Digest(source, rest), .. rest]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be cached, so it is downloaded at every start: {exception.Message}");
        }
    }

    static byte[] Digest(string name, byte[] content) => CryptoHelper.GetSHA256Hash([.. Encoding.UTF8.GetBytes(name), .. content]);
}
