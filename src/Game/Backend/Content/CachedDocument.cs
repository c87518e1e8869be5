using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>A large document from the server. It is stored in a file and downloaded only when the server has another edition.</summary>
/// <param name="folder">Null if nothing can be stored.</param>
sealed class CachedDocument(DataFolder? folder, string fileName)
{
    /// <summary>Converts the content. Runs on another thread.</summary>
    /// <param name="isNew">Whether the content was just downloaded.</param>
    internal delegate T Parser<T>(byte[] content, bool isNew);

    const int HashLength = SHA256.HashSizeInBytes;

    /// <param name="source">Identifies the server, because a document is valid only for the server that it came from.</param>
    /// <param name="edition">Different for each content.</param>
    /// <param name="parse">If it fails for new content, the previous edition stays in use until the next start.</param>
    public async Task<T> Get<T>(string source, string edition, Func<Task<byte[]>> load, Parser<T> parse)
    {
        var requestedEdition = Hash(edition, []);
        var stored = folder is null ? null : await Read(source);
        if (stored is { } current && current.Edition.AsSpan().SequenceEqual(requestedEdition))
            return await Task.Run(() => parse(current.Content, isNew: false));
        var content = await load();
        try
        {
            var document = await Task.Run(() => parse(content, isNew: true));
            if (folder is not null)
                Save(source, [.. requestedEdition, .. content]).Forget();
            return document;
        }
        catch (JsonException exception) when (stored is not null)
        {
            Log.Error($"Version {edition} of {fileName} can't be read, so the previous one is still used: {exception.Message}");
            return await Task.Run(() => parse(stored.Value.Content, isNew: false));
        }
    }

    /// <summary>The file begins with a hash that also detects damage, followed by the hash of the edition.</summary>
    async Task<(byte[] Edition, byte[] Content)?> Read(string source)
    {
        try
        {
            if (await folder!.ReadAsync(fileName) is not { Length: > 2 * HashLength } file)
                return null;
            var payload = file[HashLength..];
            var isValid = Hash(source, payload).AsSpan().SequenceEqual(file.AsSpan(0, HashLength));
            return isValid ? (payload[..HashLength], payload[HashLength..]) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be read: {exception.Message}");
            return null;
        }
    }

    async Task Save(string source, byte[] payload)
    {
        try
        {
            await folder!.WriteAsync(fileName, (byte[])[.. Hash(source, payload), .. payload]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName} can't be cached, so it is downloaded at every start: {exception.Message}");
        }
    }

    static byte[] Hash(string name, byte[] content) => CryptoHelper.GetSHA256Hash([.. Encoding.UTF8.GetBytes(name), .. content]);
}
