using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

/// <summary>
/// A random key of this installation, in a file that only the player can read. What is encrypted with it is worth nothing
/// without that file, so there are two of them: a damaged one must not cost the player the account.
/// </summary>
public sealed class DeviceKey
{
    const int Length = 32;
    const int NonceLength = 12;
    const int TagLength = 16;

    static readonly string[] fileNames = ["device.key", "device.key.copy"];

    readonly byte[] key;

    public DeviceKey(DataFolder folder)
    {
        var copies = Array.ConvertAll(fileNames, name => Read(folder, name));
        key = Array.Find(copies, copy => copy is not null) ?? RandomNumberGenerator.GetBytes(Length);
        for (var i = 0; i < copies.Length; i++)
            if (copies[i] is null)
                Keep(folder, fileNames[i]);
    }

    /// <summary>Another key for each purpose, always the same one.</summary>
    public byte[] Derive(string purpose, int length) =>
        HKDF.DeriveKey(HashAlgorithmName.SHA256, key, length, info: Encoding.UTF8.GetBytes(purpose));

    public string Encrypt(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var result = new byte[NonceLength + TagLength + plain.Length];
        var (nonce, tag, cipher) = Split(result);
        RandomNumberGenerator.Fill(nonce.Span);
        using var aes = new AesGcm(key, TagLength);
        aes.Encrypt(nonce.Span, plain, cipher.Span, tag.Span);
        return Convert.ToBase64String(result);
    }

    /// <exception cref="CryptographicException">It was changed, or encrypted with another key.</exception>
    /// <exception cref="FormatException">It never was an encrypted text.</exception>
    public string Decrypt(string text)
    {
        var bytes = Convert.FromBase64String(text);
        if (bytes.Length < NonceLength + TagLength)
            throw new FormatException("The text is too short.");
        var (nonce, tag, cipher) = Split(bytes);
        var plain = new byte[cipher.Length];
        using var aes = new AesGcm(key, TagLength);
        aes.Decrypt(nonce.Span, cipher.Span, tag.Span, plain);
        return Encoding.UTF8.GetString(plain);
    }

    static (Memory<byte> Nonce, Memory<byte> Tag, Memory<byte> Cipher) Split(byte[] bytes) =>
        (bytes.AsMemory(0, NonceLength), bytes.AsMemory(NonceLength, TagLength), bytes.AsMemory(NonceLength + TagLength));

    /// <summary>A disk that lost its power leaves a file of the right length with nothing in it.</summary>
    static byte[]? Read(DataFolder folder, string name)
    {
        try
        {
            if (folder.Read(name) is { Length: Length } known && known.AsSpan().ContainsAnyExcept((byte)0))
                return known;
            folder.PutAside(name, "it holds no key");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} can't be read: {exception.Message}");
        }
        return null;
    }

    void Keep(DataFolder folder, string name)
    {
        try
        {
            folder.Write(name, key);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The key of this installation can't be kept in {name}: {exception.Message}");
        }
    }
}
