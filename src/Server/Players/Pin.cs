using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Server;

/// <summary>
/// The random password that moves an account to another device. It is too long to be guessed, so a modest number of rounds
/// is enough for its hash.
/// </summary>
static class Pin
{
    /// <summary>Without characters that look alike, such as 0 and O.</summary>
    const string Letters = "23456789ABCDEFGHJKMNPQRSTUVWXYZ";
    const int Length = 12;
    const int SaltLength = 16;
    const int HashLength = 32;
    const int Rounds = 10_000;

    static readonly byte[] ofNobody = Hash(Create());

    public static string Create() => RandomNumberGenerator.GetString(Letters, Length);

    public static byte[] Hash(string pin)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return [.. salt, .. Derive(pin, salt)];
    }

    /// <summary>Takes equally long if there is no such account, so that nobody can find out which ones exist.</summary>
    public static bool Verify(string pin, byte[]? hash)
    {
        var known = hash ?? ofNobody;
        var fits = CryptographicOperations.FixedTimeEquals(Derive(pin, known.AsSpan(0, SaltLength)), known.AsSpan(SaltLength));
        return fits && hash is not null;
    }

    static byte[] Derive(string pin, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(pin.Trim().ToUpperInvariant()), salt, Rounds, HashAlgorithmName.SHA256, HashLength);
}
