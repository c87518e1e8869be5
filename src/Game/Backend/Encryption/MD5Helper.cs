/*
 * Turns bytes into their MD5 hash as 32 lowercase hexadecimal digits; the text overload encodes
 * and then delegates.
 */
using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

public static class MD5Helper
{
    /// <summary>Only for ASCII texts.</summary>
    public static string CalculateHash(string text) => CalculateHash(Encoding.ASCII.GetBytes(text));

    public static string CalculateHash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
