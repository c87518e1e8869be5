using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Server;

/// <summary>
/// The random password that moves an account to another device. It is too long to be guessed, so a small number of iterations
/// is enough for its hash.
/// </summary>
static class Pin
{
    /// <summary>Without characters that look alike, such as 0 and O.</summary>
    const string Letters = "23456789ABCDEFGHJKMNPQRSTUVWXYZ";
    const int Length = 12;
    const int SaltLength = 16;
    const int HashLength = 32;
    const int Iterations = 10_000;

    /// <summary>Compared with the PIN if there is no such account.</summary>
    static readonly byte[] dummyHash = Hash(Create());

    public static string Create() => RandomNumberGenerator.GetString(Letters, Length);

    public static byte[] Hash(string pin)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return [.. salt, .. Derive(pin, salt)];
    }

    /// <summary>Takes equally long if there is no such account, so that nobody can find out which ones exist.</summary>
    public static bool Verify(string pin, byte[]? hash)
    {
        var expected = hash ?? dummyHash;
        var isMatch = CryptographicOperations.FixedTimeEquals(Derive(pin, expected.AsSpan(0, SaltLength)), expected.AsSpan(SaltLength));
        return isMatch && hash is not null;
    }

    static byte[] Derive(string pin, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(pin.Trim().ToUpperInvariant()), salt, Iterations, HashAlgorithmName.SHA256, HashLength);
}
