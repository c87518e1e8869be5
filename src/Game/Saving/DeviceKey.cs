using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

/// <summary>
/// A random key of this installation, in a file that only the player can read. Without the file, data encrypted with the key is lost, so
/// there are two copies. If they differ, the one that decrypts existing data is right.
/// </summary>
public sealed class DeviceKey
{
    const int Length = 32;
    const int NonceLength = 12;
    const int TagLength = 16;

    static readonly string[] fileNames = ["device.key", "device.key.copy"];

    readonly DataFolder folder;
    readonly Lock gate = new();
    readonly byte[]?[] copies;

    /// <summary>The keys that can be right: two while the copies differ, otherwise one.</summary>
    byte[][] candidates;

    public DeviceKey(DataFolder folder)
    {
        this.folder = folder;
        copies = Array.ConvertAll(fileNames, name => folder.Read(name, Validate));
        candidates = [.. copies.OfType<byte[]>().DistinctBy(Convert.ToHexString)];
        if (candidates.Length < 2)
            SelectKey(candidates.FirstOrDefault() ?? RandomNumberGenerator.GetBytes(Length));
    }

    /// <summary>Derives a separate key for each purpose. The same arguments always give the same key.</summary>
    public static byte[] Derive(byte[] key, string purpose, int length) =>
        HKDF.DeriveKey(HashAlgorithmName.SHA256, key, length, info: Encoding.UTF8.GetBytes(purpose));

    /// <summary>Runs work that throws if the key is wrong. The copy with which it succeeds replaces the other one.</summary>
    public T Use<T>(Func<byte[], T> work)
    {
        lock (gate)
        {
            for (var i = 0; ; i++)
            {
                try
                {
                    var result = work(candidates[i]);
                    SelectKey(candidates[i]);
                    return result;
                }
                catch (Exception) when (i + 1 < candidates.Length)
                {
                }
            }
        }
    }

    /// <summary>
    /// A text that is different on every computer and for each purpose. It doesn't show which of two differing copies of the key is right,
    /// so call this only after something was decrypted.
    /// </summary>
    public string SecretFor(string purpose)
    {
        lock (gate)
            return Convert.ToHexString(Derive(candidates[0], purpose, Length));
    }

    /// <summary>Call this only after existing data was decrypted, because encrypting doesn't show which of two differing copies is right.</summary>
    public string Encrypt(string text) => Use(key =>
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var result = new byte[NonceLength + TagLength + plain.Length];
        var (nonce, tag, cipher) = Split(result);
        RandomNumberGenerator.Fill(nonce.Span);
        using var aes = new AesGcm(key, TagLength);
        aes.Encrypt(nonce.Span, plain, cipher.Span, tag.Span);
        return Convert.ToBase64String(result);
    });

    /// <exception cref="CryptographicException">The text was changed, or encrypted with another key.</exception>
    /// <exception cref="FormatException">The text isn't an encrypted one.</exception>
    public string Decrypt(string text) => Use(key =>
    {
        var bytes = Convert.FromBase64String(text);
        if (bytes.Length < NonceLength + TagLength)
            throw new FormatException($"An encrypted text has at least {NonceLength + TagLength} bytes, but this one has {bytes.Length}.");
        var (nonce, tag, cipher) = Split(bytes);
        var plain = new byte[cipher.Length];
        using var aes = new AesGcm(key, TagLength);
        aes.Decrypt(nonce.Span, cipher.Span, tag.Span, plain);
        return Encoding.UTF8.GetString(plain);
    });

    static (Memory<byte> Nonce, Memory<byte> Tag, Memory<byte> Cipher) Split(byte[] bytes) =>
        (bytes.AsMemory(0, NonceLength), bytes.AsMemory(NonceLength, TagLength), bytes.AsMemory(NonceLength + TagLength));

    /// <summary>After a power failure, a file can have the right length but contain only zeros.</summary>
    static byte[] Validate(byte[] content) =>
        content.Length == Length && content.AsSpan().ContainsAnyExcept((byte)0) ? content : throw new FormatException("The file contains no key.");

    /// <summary>Uses only this key from now on, and repairs the copies that differ from it.</summary>
    void SelectKey(byte[] key)
    {
        candidates = [key];
        for (var i = 0; i < copies.Length; i++)
        {
            if (copies[i] is { } copy && copy.AsSpan().SequenceEqual(key))
                continue;
            if (copies[i] is not null)
                folder.MoveToBackupAsync(fileNames[i], "it contains another key than its copy").Forget();
            copies[i] = key;
            Save(fileNames[i], key).Forget();
        }
    }

    /// <summary>Not awaited, because the folder may be busy with an operation that needs this key.</summary>
    async Task Save(string name, byte[] key)
    {
        try
        {
            await folder.WriteAsync(name, key).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The key of this installation can't be saved to {name}: {exception.Message}");
        }
    }
}
