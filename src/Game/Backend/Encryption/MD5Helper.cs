using System.Security.Cryptography;
using System.Text;

namespace Brindlefog;

public static class MD5Helper
{
    /// <summary>Of a text in plain letters.</summary>
    public static string CalculateHash(string text) => CalculateHash(Encoding.ASCII.GetBytes(text));

    public static string CalculateHash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
