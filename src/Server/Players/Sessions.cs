using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Server;

/// <summary>
/// What proves who a player is between logins. The server keeps only the hash of a token, and the
/// secret that belongs to it not at all: it can be computed from the token again.
/// </summary>
sealed class Sessions(Database database, Keys keys, TimeProvider time)
{
    const int MostForOnePlayer = 10;

    public async Task<(string Token, string Secret)> Open(int player)
    {
        var token = RandomNumberGenerator.GetHexString(64, lowercase: true);
        await database.Write(db =>
        {
            db.Execute($"UPDATE players SET seen = {time.GetUtcNow().ToUnixTimeMilliseconds()} WHERE id = {player}");

            // Later than all before it, also on a clock that was put back.
            db.Execute($"""
                INSERT INTO sessions(token, player, created)
                SELECT {Hash(token)}, {player}, max({time.GetUtcNow().ToUnixTimeMilliseconds()}, ifnull(max(created), 0) + 1) FROM sessions WHERE player = {player}
                """);
            db.Execute($"""
                DELETE FROM sessions WHERE token IN
                    (SELECT token FROM sessions WHERE player = {player} ORDER BY created DESC, token LIMIT -1 OFFSET {MostForOnePlayer})
                """);
        });
        return (token, SecretOf(token));
    }

    /// <summary>Who logged in with this token, and whether that account still exists.</summary>
    public (int Player, bool Exists)? PlayerOf(string token) => database.Read(db => db.First(
        $"SELECT player, EXISTS(SELECT 1 FROM players WHERE id = player) FROM sessions WHERE token = {Hash(token)}",
        row => ((int, bool)?)(row.GetInt32(0), row.GetBoolean(1))));

    public bool IsSigned(string token, byte[] body, string? signature)
    {
        var expected = HMACSHA256.HashData(Encoding.UTF8.GetBytes(SecretOf(token)), body);
        return signature is { Length: 64 }
            && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(Convert.ToHexStringLower(expected)), Encoding.ASCII.GetBytes(signature));
    }

    string SecretOf(string token) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(keys.Signing), Encoding.UTF8.GetBytes(token)));

    static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
