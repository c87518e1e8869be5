using System.Security.Cryptography;

namespace Brindlefog;

/// <summary>AES with a key derived from a password. Players' files depend on every constant here.</summary>
static class AESCryptor
{
    public const int SaltLength = 8;

    const int KeyLength = 32;
    const int VectorLength = 16;
    const int Iterations = 1000;

    public static byte[] Encrypt(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> password, ReadOnlySpan<byte> salt)
    {
        using var aes = Create(password, salt, out var vector);
        return aes.EncryptCbc(bytes, vector);
    }

    /// <exception cref="CryptographicException">The password is wrong, or the bytes aren't encrypted.</exception>
    public static byte[] Decrypt(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> password, ReadOnlySpan<byte> salt)
    {
        using var aes = Create(password, salt, out var vector);
        return aes.DecryptCbc(bytes, vector);
    }

    static Aes Create(ReadOnlySpan<byte> password, ReadOnlySpan<byte> salt, out byte[] vector)
    {
        var derived = Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA1, KeyLength + VectorLength);
        vector = derived[KeyLength..];
        var aes = Aes.Create();
        aes.Key = derived[..KeyLength];
        return aes;
    }
}
