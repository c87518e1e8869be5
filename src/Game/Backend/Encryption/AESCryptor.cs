using System.Security.Cryptography;

namespace Brindlefog;

/// <summary>AES with a key derived from a password. Players' files depend on every constant here.</summary>
static class AESCryptor
{
    public const int SaltLength = 8;

    const int KeyLength = 32;
    const int IVLength = 16;
    const int Iterations = 1000;

    public static byte[] Encrypt(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> password, ReadOnlySpan<byte> salt)
    {
        using var aes = Create(password, salt, out var iv);
        return aes.EncryptCbc(bytes, iv);
    }

    /// <exception cref="CryptographicException">The password is wrong, or the bytes aren't encrypted.</exception>
    public static byte[] Decrypt(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> password, ReadOnlySpan<byte> salt)
    {
        using var aes = Create(password, salt, out var iv);
        return aes.DecryptCbc(bytes, iv);
    }

    static Aes Create(ReadOnlySpan<byte> password, ReadOnlySpan<byte> salt, out byte[] iv)
    {
        var derived = Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA1, KeyLength + IVLength);
        iv = derived[KeyLength..];
        var aes = Aes.Create();
        aes.Key = derived[..KeyLength];
        return aes;
    }
}
