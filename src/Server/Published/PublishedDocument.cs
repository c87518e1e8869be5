using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// The JSON files of a folder, joined to one document. Changed files become a new edition at the next request. While a file is
/// invalid, the last valid edition is used.
/// </summary>
/// <param name="check">Throws a <see cref="JsonException"/> if games couldn't read the new edition.</param>
sealed partial class PublishedDocument(
    string kind, string? folder, Func<SortedDictionary<string, JsonNode?>, JsonObject> join, Database database, TimeProvider time, ILogger log,
    Action<JsonObject>? check = null)
{
    const int KeptEditions = 20;

    readonly SemaphoreSlim refreshLock = new(1);

    /// <summary>Of the files that were last read, even if they were invalid.</summary>
    byte[]? lastFingerprint;

    /// <summary>The newest edition at the last <see cref="Refresh"/>.</summary>
    public Edition Latest { get; private set; } =
        database.Read(db => db.First(
            $"SELECT patch, changed, text FROM editions WHERE kind = {kind} ORDER BY patch DESC LIMIT 1", ReadEdition))
        ?? new Edition(0, time.GetUtcNow(), "{}"u8.ToArray());

    public async Task<Edition> Refresh()
    {
        await refreshLock.WaitAsync();
        try
        {
            if (JoinChangedFiles() is { } text)
                await Publish(text);
            return Latest;
        }
        finally
        {
            refreshLock.Release();
        }
    }

    public Edition? Find(int patch) => patch == Latest.Patch
        ? Latest
        : database.Read(db => db.First($"SELECT patch, changed, text FROM editions WHERE kind = {kind} AND patch = {patch}", ReadEdition));

    /// <summary>The newest first.</summary>
    public List<Edition> GetEditions()
    {
        var editions = database.Read(db => db.All($"SELECT patch, changed, text FROM editions WHERE kind = {kind} ORDER BY patch DESC", ReadEdition));
        return editions.Count > 0 ? editions : [Latest];
    }

    /// <returns>The text of a new edition, or null if the files are unchanged or invalid.</returns>
    byte[]? JoinChangedFiles()
    {
        try
        {
            var files = ReadFiles();
            var fingerprint = CreateFingerprint(files);
            if (files.Count == 0 || (lastFingerprint is not null && fingerprint.AsSpan().SequenceEqual(lastFingerprint)))
                return null;
            lastFingerprint = fingerprint;

            var document = join(Parse(files));
            var text = JsonResponse.Serialize(document);
            if (text.AsSpan().SequenceEqual(Latest.Text))
                return null;
            check?.Invoke(document);
            return text;
        }
        catch (Exception exception) when (exception is JsonException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            // An ArgumentException means that an object contains the same name twice.
            LogUnreadable(kind, exception.Message);
            return null;
        }
    }

    /// <summary>If the edition can't be stored, games get the previous one, because they can't start without any.</summary>
    async Task Publish(byte[] text)
    {
        var edition = new Edition(Latest.Patch + 1, time.GetUtcNow(), text);
        try
        {
            await database.Write(db =>
            {
                // A write that was reported as failed may have left an edition with this number.
                db.Execute($"""
                    INSERT OR REPLACE INTO editions(kind, patch, changed, text)
                    VALUES({kind}, {edition.Patch}, {edition.ChangedAt.ToUnixTimeMilliseconds()}, {text})
                    """);
                db.Execute($"DELETE FROM editions WHERE kind = {kind} AND patch <= {edition.Patch - KeptEditions}");
            });
            Latest = edition;
        }
        catch (Exception exception)
        {
            // The files are valid, so the next request has to try again.
            lastFingerprint = null;
            if (Latest.Patch == 0)
                throw;
            LogUnpublished(exception, kind);
        }
    }

    SortedDictionary<string, byte[]> ReadFiles()
    {
        var files = new SortedDictionary<string, byte[]>(StringComparer.Ordinal);
        if (Directory.Exists(folder))
        {
            foreach (var path in Directory.EnumerateFiles(folder, "*.json"))
                files.Add(Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path));
        }
        return files;
    }

    static SortedDictionary<string, JsonNode?> Parse(SortedDictionary<string, byte[]> files)
    {
        var parsed = new SortedDictionary<string, JsonNode?>(StringComparer.Ordinal);
        foreach (var (name, text) in files)
        {
            try
            {
                parsed.Add(name, JsonNode.Parse(WithoutByteOrderMark(text)));
            }
            catch (JsonException exception)
            {
                throw new JsonException($"{name}.json: {exception.Message}");
            }
        }
        return parsed;
    }

    /// <summary>Some editors write a byte order mark, which the JSON parser refuses.</summary>
    static ReadOnlySpan<byte> WithoutByteOrderMark(byte[] text) =>
        text.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? text.AsSpan(Encoding.UTF8.Preamble.Length) : text;

    static byte[] CreateFingerprint(SortedDictionary<string, byte[]> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var (name, text) in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{name} {text.Length} "));
            hash.AppendData(text);
        }
        return hash.GetHashAndReset();
    }

    static Edition ReadEdition(SqliteDataReader row) =>
        new(row.GetInt32(0), DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(1)), row.GetFieldValue<byte[]>(2));

    [LoggerMessage(Level = LogLevel.Warning, Message = "The {Kind} files can't be read, so the last valid version is still used: {Reason}")]
    partial void LogUnreadable(string kind, string reason);

    [LoggerMessage(Level = LogLevel.Error, Message = "The changed {Kind} files can't be published yet, so the previous version is still used")]
    partial void LogUnpublished(Exception exception, string kind);
}
