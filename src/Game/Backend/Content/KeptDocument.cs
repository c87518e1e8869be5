using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

/// <summary>A large document of the server. It lies in a file, and is loaded again only where there is another edition of it.</summary>
/// <param name="folder">None where nothing can be kept.</param>
sealed class KeptDocument(DataFolder? folder, string fileName)
{
    /// <param name="edition">Another one for each content, also for that of another server.</param>
    /// <param name="understand">
    /// Too long a work for one frame. It hears whether the content was loaded just now; what it can't read is asked for again at the next start.
    /// </param>
    public async Task<T> Get<T>(string edition, Func<Task<byte[]>> load, Func<byte[], bool, T> understand)
    {
        if (folder is not null && await Read(edition) is { } known)
            return await Task.Run(() => understand(known, false));
        var content = await load();
        var document = await Task.Run(() => understand(content, true));
        if (folder is not null)
            Keep(edition, content).Forget();
        return document;
    }

    /// <summary>The file begins with a digest, by which it also tells whether a letter of it has changed.</summary>
    async Task<byte[]?> Read(string edition)
    {
        try
        {
            return await folder!.ReadAsync(fileName) is { Length: > SHA256.HashSizeInBytes } file && file[SHA256.HashSizeInBytes..] is var content
                && Digest(edition, content).AsSpan().SequenceEqual(file.AsSpan(0, SHA256.HashSizeInBytes))
                    ? content
                    : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be read: {exception.Message}");
            return null;
        }
    }

    async Task Keep(string edition, byte[] content)
    {
        try
        {
            await folder!.WriteAsync(fileName, (byte[])[.. Digest(edition, content), .. content]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be kept, and is loaded at every start: {exception.Message}");
        }
    }

    static byte[] Digest(string edition, byte[] content) => CryptoHelper.GetSHA256Hash([.. Encoding.UTF8.GetBytes(edition), .. content]);
}
