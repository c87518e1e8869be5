using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>
/// Gives out what a coupon is worth, once. The codes stand in "coupons.json" beside the database,
/// each with its package: {"SPRI-NG7Q-4X2B": {"diamond": 100}}. A new file counts at once.
/// </summary>
sealed class Coupons(GameServerOptions options, Keys keys, Database database, TimeProvider time, Uptime uptime)
{
    readonly Throttle attempts = new(uptime, atOnce: 20, pace: TimeSpan.FromSeconds(10));

    public static void Map(IEndpointRouteBuilder routes) => routes.MapGet(
        "/coupon-system/src/compare.php",
        (HttpContext http, string? code, string? hash, Coupons coupons) => coupons.Redeem(http, code ?? "", hash ?? ""));

    async Task<Answer> Redeem(HttpContext http, string code, string hash)
    {
        attempts.Enter(http);
        if (!IsSealed(code, hash))
            throw Refusal.Unauthorized("The code isn't sealed.");
        if (Packages().FirstOrDefault(entry => entry.Key.Equals(code.Trim(), StringComparison.OrdinalIgnoreCase)) is not { Key: { } known, Value: var package })
            return Answer.Of(new { State = "error", Reason = "unknown", Message = "This code doesn't exist." });

        var request = http.Request.Headers["X-Request-Id"].ToString();
        var isRedeemed = await database.Write(db =>
            db.Execute($"INSERT OR IGNORE INTO redeemed(code, redeemed, request) VALUES({known}, {time.GetUtcNow().ToUnixTimeMilliseconds()}, {request})") > 0
            || (request.Length > 0 && db.Value<string>($"SELECT request FROM redeemed WHERE code = {known}") == request));
        return isRedeemed
            ? Answer.Of(new { State = "success", Message = "", Package = package })
            : Answer.Of(new { State = "warning", Reason = "used", Message = "This code has been used already." });
    }

    /// <summary>A game that got its salt from this server seals each code with it.</summary>
    bool IsSealed(string code, string hash)
    {
        var expected = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{code}_{keys.Coupons}")));
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(hash));
    }

    Dictionary<string, Dictionary<string, long>> Packages()
    {
        var file = Path.Combine(options.DataFolder, "coupons.json");
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, long>>>(File.ReadAllBytes(file)) ?? [] : [];
        }
        catch (JsonException exception)
        {
            // Our mistake, not that of the player who asks.
            throw new InvalidDataException($"coupons.json: {exception.Message}");
        }
    }
}
