using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>Stores hashes by name, to find out later whether something has changed. Algorithms are named like "SHA256".</summary>
public sealed class ChecksumCheckerModule : IModule
{
    static readonly JsonSerializer serializer = new(new JsonSerializerOptions(JsonSerializer.DefaultSettings) { WriteIndented = true });

    Checksums checksums = new();

    public string JsonRepresentation => serializer.Serialize(checksums);

    public void InitializeFromJson(string? json) => checksums = serializer.Deserialize<Checksums>(json ?? "") ?? checksums;

    /// <exception cref="ChecksumCheckerException">There is no such entry.</exception>
    public string GetChecksumById(string identifier) => FindById(identifier).Checksum;

    /// <exception cref="ChecksumCheckerException">There is no such entry.</exception>
    public string GetChecksumByFile(string url) => FindByFile(url).Checksum;

    /// <param name="fileUrl">The path of the file. It also identifies the entry.</param>
    /// <exception cref="ChecksumCheckerException">The identifier is already in use.</exception>
    public void AddHashForFile(string identifier, string fileUrl, string algorithm) =>
        Add(identifier, fileUrl, algorithm, () => CreateHashFromFile(fileUrl, algorithm));

    /// <exception cref="ChecksumCheckerException">The identifier is already in use.</exception>
    public void AddHashForString(string identifier, string content, string algorithm) =>
        Add(identifier, "", algorithm, () => CreateHashFromString(content, algorithm));

    /// <exception cref="ChecksumCheckerException">There is no such entry.</exception>
    public void RemoveHash(string identifier)
    {
        if (checksums.Entries.RemoveAll(entry => entry.Identifier == identifier) == 0)
            throw new ChecksumCheckerException($"Entry '{identifier}' doesn't exists!");
    }

    public void ClearHashes() => checksums.Entries.Clear();

    public bool CheckString(string identifier, string contentToHash) => HasSameHash(FindById(identifier), contentToHash);

    /// <param name="fileUrl">Identifies the entry. The file itself isn't read.</param>
    public bool CheckFile(string fileUrl, string contentToHash) => HasSameHash(FindByFile(fileUrl), contentToHash);

    public string CreateHashFromFile(string filePath, string algorithm)
    {
        using var file = File.OpenRead(filePath);
        return Convert.ToHexString(CryptographicOperations.HashData(new HashAlgorithmName(algorithm), file));
    }

    public string CreateHashFromString(string text, string algorithm) =>
        Convert.ToHexString(CryptographicOperations.HashData(new HashAlgorithmName(algorithm), Encoding.UTF8.GetBytes(text)));

    void Add(string identifier, string fileUrl, string algorithm, Func<string> createHash)
    {
        if (checksums.Entries.Exists(entry => entry.Identifier == identifier))
            throw new ChecksumCheckerException($"Entry '{identifier}' already exists!");
        checksums.Entries.Add(new(identifier, createHash(), fileUrl, algorithm));
    }

    bool HasSameHash(ChecksumEntry entry, string content) => CreateHashFromString(content, entry.Algorithm) == entry.Checksum;

    ChecksumEntry FindById(string identifier) => checksums.Entries.Find(entry => entry.Identifier == identifier)
        ?? throw new ChecksumCheckerException($"Unable to find a entry for identifier = {identifier}");

    ChecksumEntry FindByFile(string url) => checksums.Entries.Find(entry => entry.FileUrl == url)
        ?? throw new ChecksumCheckerException($"Unable to find a entry for url = {url}");

    public sealed class ChecksumCheckerException(string message) : Exception(message);
}
