using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

/// <summary>Encrypts data on the player's disk. A text becomes "$" and Base64, different each time because of random bytes.</summary>
public sealed class AdvancedEncryptionModule(string password, byte[] salt) : IModule
{
    /// <summary>The first character of every encrypted text.</summary>
    const char Prefix = '$';

    /// <summary>Number of random bytes before the text.</summary>
    const int RandomLength = 8;

    readonly byte[] salt = salt.Length == AESCryptor.SaltLength
        ? salt
        : throw new ArgumentException($"The salt must have {AESCryptor.SaltLength} bytes.", nameof(salt));

    /// <summary>Used if a call passes none.</summary>
    public string Password { get; set; } = password;

    public string EncryptString(string? text, string? password = null, bool compress = false)
    {
        if (string.IsNullOrEmpty(text))
            return "";

        var bytes = Encoding.UTF8.GetBytes(text);
        if (compress)
            bytes = Compressor.Compress(bytes);
        return Prefix + Convert.ToBase64String(
            AESCryptor.Encrypt([.. RandomNumberGenerator.GetBytes(RandomLength), .. bytes], GetPasswordHash(password), salt));
    }

    /// <summary>Returns an empty text if the text isn't an encrypted one.</summary>
    /// <exception cref="CryptographicException">The text is damaged, or the password is wrong.</exception>
    /// <exception cref="FormatException">The text is damaged.</exception>
    public string DecryptString(string? text, string? password = null, bool decompress = false)
    {
        if (string.IsNullOrEmpty(text) || text[0] != Prefix)
            return "";

        var bytes = AESCryptor.Decrypt(Convert.FromBase64String(text[1..]), GetPasswordHash(password), salt);
        if (bytes.Length < RandomLength)
            throw new CryptographicException("The text is incomplete.");
        bytes = bytes[RandomLength..];
        return Encoding.UTF8.GetString(decompress ? Compressor.Decompress(bytes) : bytes);
    }

    /// <summary>Derives the key from the password itself, the other methods from its hash. So only <see cref="Decrypt"/> can read the result.</summary>
    public byte[] Encrypt(byte[] bytes, string? password = null) => AESCryptor.Encrypt(bytes, GetPasswordBytes(password), salt);

    public byte[] Decrypt(byte[] bytes, string? password = null) => AESCryptor.Decrypt(bytes, GetPasswordBytes(password), salt);

    /// <summary>Returns the encrypted content. The file itself doesn't change.</summary>
    public byte[] EncryptFile(string path, string? password = null) => AESCryptor.Encrypt(File.ReadAllBytes(path), GetPasswordHash(password), salt);

    public byte[] DecryptFile(string path, string? password = null) => AESCryptor.Decrypt(File.ReadAllBytes(path), GetPasswordHash(password), salt);

    byte[] GetPasswordBytes(string? password) => Encoding.UTF8.GetBytes(string.IsNullOrEmpty(password) ? Password : password);

    byte[] GetPasswordHash(string? password) => CryptoHelper.GetSHA256Hash(GetPasswordBytes(password));
}
