using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

public static class CryptoHelper
{
    /// <summary>In lowercase, as external services expect it.</summary>
    public static string CreateMD5(string text) => MD5Helper.CalculateHash(Encoding.UTF8.GetBytes(text));

    public static byte[] GetSHA256Hash(string text) => GetSHA256Hash(Encoding.UTF8.GetBytes(text));

    public static byte[] GetSHA256Hash(ReadOnlySpan<byte> bytes) => SHA256.HashData(bytes);

    /// <summary>HMAC-SHA256 in lowercase hexadecimal.</summary>
    public static string Sign(ReadOnlySpan<byte> body, string secret) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), body));

    /// <summary>Hexadecimal and cryptographically random, so that it can't be guessed.</summary>
    /// <param name="length">Up to 64.</param>
    public static string GetRandomString(int length) => length <= 64
        ? RandomNumberGenerator.GetHexString(length, lowercase: true)
        : throw new ArgumentOutOfRangeException(nameof(length), length, null);
}
