using System.Collections.Concurrent;
using System.Text.Json;
using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// The rules of the guilds in each edition of the configuration. A game keeps the edition that it started with, so its requests are
/// checked against the prices and quests that the player sees.
/// </summary>
sealed partial class GuildRulesCache(Configuration configuration, ILogger<GuildRulesCache> log)
{
    static readonly JsonSerializerOptions strict = new() { RespectNullableAnnotations = true };

    readonly ConcurrentDictionary<int, GuildRules?> byEdition = [];

    /// <summary>Null if the newest configuration has no guilds.</summary>
    public GuildRules? Newest => GetOrRead(configuration.GetEdition(patch: null));

    /// <exception cref="ApiException">This server has no guilds.</exception>
    public GuildRules For(Caller caller)
    {
        // Look into the cache first, because older editions are large and have to be read from the database.
        var rules = caller.Edition is { } patch && byEdition.TryGetValue(patch, out var cached) ? cached : GetOrRead(configuration.GetEdition(caller.Edition));
        return rules ?? throw ApiException.NotFound("This server has no guilds.");
    }

    GuildRules? GetOrRead(Edition edition) => byEdition.GetOrAdd(edition.Patch, _ => Read(edition));

    GuildRules? Read(Edition edition)
    {
        if (!edition.Root.TryGetProperty("guilds", out var guilds) || !edition.Root.TryGetProperty("bosses", out var bosses))
            return null;
        try
        {
            return new(guilds.Deserialize<GuildConfig<JsonElement, JsonElement>>(strict)!, bosses.Deserialize<BossesConfig<JsonElement>>(strict)!);
        }
        catch (JsonException exception)
        {
            LogUnreadable(edition.Patch, exception.Message);
            return null;
        }
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "Guilds don't work for games with configuration {Patch}, because it can't be read: {Reason}")]
    partial void LogUnreadable(int patch, string reason);
}
