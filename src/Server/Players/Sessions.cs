using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// Authenticates players after a login. Only the hash of a token is stored, and its secret not at all, because it can be
/// derived from the token.
/// </summary>
sealed class Sessions(Database database, ServerKeys keys, TimeProvider time)
{
    const int MaxPerPlayer = 10;
    const int MaxUnstored = 10_000;

    /// <summary>Logins that couldn't be stored, for example because the disk is full. After a restart these games have to log in again.</summary>
    readonly ConcurrentDictionary<string, int> unstored = [];

    public async Task<(string Token, string Secret)> Open(int player)
    {
        var token = RandomNumberGenerator.GetHexString(64, lowercase: true);
        try
        {
            await Store(token, player);
        }
        catch (SqliteException)
        {
            if (unstored.Count >= MaxUnstored)
                unstored.Clear();
            unstored[token] = player;
        }
        return (token, CreateSecret(token));
    }

    public void End(Connection db, int player)
    {
        db.Execute($"DELETE FROM sessions WHERE player = {player}");
        foreach (var (token, _) in unstored.Where(session => session.Value == player))
            unstored.TryRemove(token, out _);
    }

    /// <summary>The player to whom a token belongs, and whether the account still exists. Null for an unknown token.</summary>
    public (int Player, bool Exists)? PlayerOf(string token) => database.Read(db =>
    {
        var player = unstored.TryGetValue(token, out var known) ? known : db.Value<int>($"SELECT player FROM sessions WHERE token = {Hash(token)}");
        return player == 0 ? ((int, bool)?)null : (player, db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM players WHERE id = {player})"));
    });

    public bool IsSigned(string token, byte[] body, string? signature)
    {
        var expected = HMACSHA256.HashData(Encoding.UTF8.GetBytes(CreateSecret(token)), body);
        return signature is { Length: 64 }
            && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(Convert.ToHexStringLower(expected)), Encoding.ASCII.GetBytes(signature));
    }

    Task Store(string token, int player) => database.Write(db =>
    {
        db.Execute($"UPDATE players SET seen = {time.GetUtcNow().ToUnixTimeMilliseconds()} WHERE id = {player}");

        // Later than all other sessions of the player, even if the clock was set back.
        db.Execute($"""
            INSERT INTO sessions(token, player, created)
            SELECT {Hash(token)}, {player}, max({time.GetUtcNow().ToUnixTimeMilliseconds()}, ifnull(max(created), 0) + 1) FROM sessions WHERE player = {player}
            """);
        db.Execute($"""
            DELETE FROM sessions WHERE token IN
                (SELECT token FROM sessions WHERE player = {player} ORDER BY created DESC, token LIMIT -1 OFFSET {MaxPerPlayer})
            """);
    });

    string CreateSecret(string token) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(keys.Signing), Encoding.UTF8.GetBytes(token)));

    static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
