/*
 * Answers a game's request to redeem a code with the items it stands for. Redeem counts the
 * attempt, verifies the hash, looks the code up in the file, checks its items, and only then
 * records it in the "redeemed" table. That order matters: a request refused at an earlier step
 * leaves no row, so the code stays unused. The table decides who was first, while the file only
 * says what a code contains.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// Redeems coupon codes, each one once. They are in "coupons.json" beside the database: {"SPRI-NG7Q-4X2B": {"diamond": 100}}.
/// Changes of the file apply at once. A code with items that games don't know is refused, and can be redeemed once it is corrected.
/// </summary>
sealed partial class Coupons(
    GameServerOptions options, Configuration configuration, ServerKeys keys, Database database, TimeProvider time, Uptime uptime, ILogger<Coupons> log)
{
    static readonly string[] currencies =
    [
        "gold", "diamond", "soul", "portal", "spin", "ticket", "guildBossTicket", "trophy", "evolutionBlue", "evolutionYellow", "evolutionRed",
        "softCurrency", "hardCurrency",
    ];

    readonly Throttle attempts = new(uptime, burst: 20, interval: TimeSpan.FromSeconds(10));

    public static void Map(IEndpointRouteBuilder routes) => routes.MapGet(
        "/coupon-system/src/compare.php",
        (HttpContext http, string? code, string? hash, Coupons coupons) => coupons.Redeem(http, code ?? "", hash ?? ""));

    async Task<JsonResponse> Redeem(HttpContext http, string code, string hash)
    {
        // Counted before the hash is checked, so that attempts with a wrong hash count too.
        attempts.CountOrThrow(http);
        if (!IsSigned(code, hash))
            throw ApiException.Unauthorized("The hash of the code is wrong.");
        // The hash covers the code as it was sent; only the lookup ignores case and outer spaces.
        // Without a match, the default pair has a null key, which the next pattern catches.
        var match = ReadPackages().FirstOrDefault(entry => entry.Key.Equals(code.Trim(), StringComparison.OrdinalIgnoreCase));
        if (match is not { Key: { } storedCode, Value: var package })
            return JsonResponse.Of(new { State = "error", Reason = "unknown", Message = "This code doesn't exist." });
        await Check(package);

        var request = http.Request.Headers["X-Request-Id"].ToString();
        // The first request inserts the row, which counts as 1 change. Later ones insert nothing
        // and succeed only if they carry the stored request id: a game that lost the response and
        // repeats request "a" gets its package again, while request "b" is told that the code is
        // used. An empty id never matches. The key is the file's spelling, so "spri-ng7q-4x2b" and
        // "SPRI-NG7Q-4X2B" share one row.
        var isRedeemed = await database.Write(db =>
            db.Execute($"INSERT OR IGNORE INTO redeemed(code, redeemed, request) VALUES({storedCode}, {time.GetUtcNow().ToUnixTimeMilliseconds()}, {request})") > 0
            || (request.Length > 0 && db.Value<string>($"SELECT request FROM redeemed WHERE code = {storedCode}") == request));
        return isRedeemed
            ? JsonResponse.Of(new { State = "success", Message = "", Package = package })
            : JsonResponse.Of(new { State = "warning", Reason = "used", Message = "This code has been used already." });
    }

    /// <summary>Games sign each code with the salt that they got from this server.</summary>
    bool IsSigned(string code, string hash)
    {
        var expected = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{code}_{keys.Coupons}")));
        // Differing lengths give false, and so does a hash in upper case, because the bytes are
        // compared exactly.
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(hash));
    }

    Dictionary<string, Dictionary<string, long>> ReadPackages()
    {
        var file = Path.Combine(options.DataFolder, "coupons.json");
        try
        {
            // A missing file, or one that contains just null, counts as having no codes.
            return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, long>>>(File.ReadAllBytes(file)) ?? [] : [];
        }
        catch (JsonException exception)
        {
            throw ReportMistake(exception.Message);
        }
    }

    async Task Check(Dictionary<string, long>? package)
    {
        // The package is null if the file has null as the value of the code.
        if (package is not { Count: > 0 })
            throw ReportMistake("a code contains nothing.");
        await configuration.Refresh();
        // Without a shop section, only the currencies are known. Case is ignored here as well.
        var knownItems = currencies.Concat(configuration.Read<ShopSection>("shop")?.ItemIds ?? []).ToHashSet(StringComparer.OrdinalIgnoreCase);
        foreach (var (item, amount) in package)
        {
            // One invalid item refuses the whole package, so a player never gets part of it.
            if (amount < 1 || !knownItems.Contains(item))
            {
                throw ReportMistake(
                    $"\"{item}\": {amount} is invalid. Use {string.Join(", ", currencies)} or the id of an item in shop.json, with an amount of 1 or more.");
            }
        }
    }

    /// <summary>Logs a mistake in the file. The host made it, not the player, so the code stays valid.</summary>
    ApiException ReportMistake(string reason)
    {
        // The details go only to the log; the player gets a general message. The exception is
        // returned for the caller to throw.
        LogMistake(reason);
        return new ApiException(StatusCodes.Status500InternalServerError, "This code can't be redeemed yet.");
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "coupons.json: {Reason}")]
    partial void LogMistake(string reason);

    /// <summary>Leaves out the offers, because a game only knows each one while it lasts.</summary>
    sealed record ShopSection(
        [property: JsonPropertyName("paymentItems")] Tab? Payment,
        [property: JsonPropertyName("resources")] Tab? Resources,
        [property: JsonPropertyName("avatars")] Tab? Minions,
        [property: JsonPropertyName("artefacts")] Tab? Artefacts,
        [property: JsonPropertyName("others")] Tab? Others)
    {
        /// <summary>
        /// A tab or list that is missing from the configuration counts as empty.
        /// </summary>
        public IEnumerable<string> ItemIds =>
            from tab in (Tab?[])[Payment, Resources, Minions, Artefacts, Others]
            from item in (tab?.Ingame ?? []).Concat(tab?.Money ?? [])
            select item.Id;
    }

    sealed record Tab([property: JsonPropertyName("ingameItems")] ShopItem[]? Ingame, [property: JsonPropertyName("moneyItems")] ShopItem[]? Money);

    sealed record ShopItem([property: JsonPropertyName("id")] string Id);
}
