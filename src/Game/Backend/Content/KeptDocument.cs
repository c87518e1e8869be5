using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>A large document of the server. It lies in a file, and is loaded again only where there is another edition of it.</summary>
/// <param name="folder">None where nothing can be kept.</param>
sealed class KeptDocument(DataFolder? folder, string fileName)
{
    const int DigestLength = SHA256.HashSizeInBytes;

    /// <param name="source">Another one for each server: none plays by the rules of another.</param>
    /// <param name="edition">Another one for each content.</param>
    /// <param name="understand">
    /// Too long a work for one frame. It hears whether the content was loaded just now. In place of what it can't read the game goes on
    /// with the edition before, and asks again at the next start.
    /// </param>
    public async Task<T> Get<T>(string source, string edition, Func<Task<byte[]>> load, Func<byte[], bool, T> understand)
    {
        var wanted = Digest(edition, []);
        var kept = folder is null ? null : await Read(source);
        if (kept is { } known && known.Edition.AsSpan().SequenceEqual(wanted))
            return await Task.Run(() => understand(known.Content, false));
        var content = await load();
        try
        {
            var document = await Task.Run(() => understand(content, true));
            if (folder is not null)
                Keep(source, [.. wanted, .. content]).Forget();
            return document;
        }
        catch (JsonException exception) when (kept is not null)
        {
            Log.Error($"The edition {edition} of {fileName} can't be read, and the one before stays in force: {exception.Message}");
            return await Task.Run(() => understand(kept.Value.Content, false));
        }
    }

    /// <summary>The file begins with a digest, by which it also tells whether a letter of it has changed. That of the edition comes next.</summary>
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

    async Task Keep(string source, byte[] rest)
    {
        try
        {
            await folder!.WriteAsync(fileName, (byte[])[.. Digest(source, rest), .. rest]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be kept, and is loaded at every start: {exception.Message}");
        }
    }

    static byte[] Digest(string name, byte[] content) => CryptoHelper.GetSHA256Hash([.. Encoding.UTF8.GetBytes(name), .. content]);
}
