using System.Security.Cryptography;
using System.Text;
using Engine.Storage;

namespace Brindlefog.Shell.Saving;

/// <summary>
/// A random key of this installation, in a file that only the player can read. What is encrypted with it is worth nothing
/// on another computer without that file.
/// </summary>
public sealed class DeviceKey
{
    const string FileName = "device.key";
    const int Length = 32;
    const int NonceLength = 12;
    const int TagLength = 16;

    readonly byte[] key;

    public DeviceKey(DataFolder folder)
    {
        key = Read(folder) ?? RandomNumberGenerator.GetBytes(Length);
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

    static byte[]? Read(DataFolder folder)
    {
        try
        {
            if (folder.Read(FileName) is { Length: Length } known)
                return known;
            folder.PutAside(FileName, "it has another length");
            var key = RandomNumberGenerator.GetBytes(Length);
            folder.Write(FileName, key);
            return key;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The key of this installation can't be kept: {exception.Message}");
            return null;
        }
    }
}
