using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brindlefog.Server;

/// <summary>The texts of the game, with a file for each language. Missing texts are taken from English.</summary>
sealed class Translations(
    GameServerOptions options, Configuration configuration, Database database, TimeProvider time, ILogger<Translations> log)
{
    const string FallbackLanguage = "en";

    readonly PublishedDocument document = new("translation", options.TextsFolder, CreateDocument, database, time, log);

    public static void Map(IEndpointRouteBuilder routes)
    {
        var group = routes.MapGroup("/translations/api/project").RequireContentKey();
        group.MapGet("/{key}/versions", (Translations translations) => translations.GetVersions());

        // The version isn't read. Games add the time of the last change to it, so that caches don't return old texts.
        group.MapGet("/all/{key}/{version}", async (Translations translations) =>
        {
            var edition = await translations.document.Refresh();
            return edition.Response ??= JsonResponse.Compressible(AddDate(edition));
        });
    }

    /// <summary>
    /// The same texts fit every version of the game. Each game looks for its own major number, so there is an entry for each. An
    /// outdated game needs the texts most, to ask for an update.
    /// </summary>
    async Task<JsonResponse> GetVersions()
    {
        var edition = await document.Refresh();
        return JsonResponse.Of(Enumerable.Range(0, configuration.Major + 1).Reverse().Select(major => new
        {
            id = edition.Patch.ToString(CultureInfo.InvariantCulture),
            version = $"{major}.0.{edition.Patch}",
            active = true,
            last_translation_modification = TimeStamp.Of(edition),
        }).ToArray());
    }

    /// <summary>Adds the time of the last change, with which games check their cached texts.</summary>
    static byte[] AddDate(Edition edition)
    {
        var isEmpty = edition.Text.Length == "{}".Length;
        var comma = isEmpty ? default : ","u8;
        return [.. edition.Text.AsSpan()[..^1], .. comma, .. "\"last_modified\":"u8, .. JsonResponse.Serialize(TimeStamp.Of(edition)), (byte)'}'];
    }

    static JsonObject CreateDocument(SortedDictionary<string, JsonNode?> files)
    {
        var english = GetTexts(files, FallbackLanguage);
        var languages = new JsonObject();
        foreach (var language in files.Keys)
        {
            var texts = new JsonObject(english.Select(text => KeyValuePair.Create(text.Key, (JsonNode?)text.Value)));
            foreach (var (key, text) in GetTexts(files, language))
                texts[key] = text;
            languages[language.ToLowerInvariant()] = texts;
        }
        return new JsonObject { ["content"] = languages };
    }

    static Dictionary<string, string> GetTexts(SortedDictionary<string, JsonNode?> files, string language)
    {
        if (!files.TryGetValue(language, out var file))
            return [];
        return file.Deserialize<Dictionary<string, string>>() ?? throw new JsonException($"{language}.json is empty.");
    }
}
