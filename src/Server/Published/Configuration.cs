/*
 * Serves the game's configuration over HTTP and gives server code typed access to its sections.
 * PublishedDocument holds the numbered editions, which CreateDocument assembles from the files.
 * The versions route refreshes them first and reports the newest edition's number as the patch;
 * the config route then finds an edition by that number. Read uses only the newest edition, while
 * LengthsOfPeriod covers those that are kept.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brindlefog.Server;

/// <summary>
/// The game's configuration, with a file for each section. "version.json" can name the version of the game that it is made for:
/// {"major", "minor"}. Older games then ask for an update.
/// </summary>
sealed partial class Configuration(GameServerOptions options, Database database, TimeProvider time, ILogger<Configuration> log)
{
    static readonly Version ownVersion = typeof(Configuration).Assembly.GetName().Version!;

    readonly PublishedDocument publishedDocument = new(
        "configuration", options.ConfigurationFolder, CreateDocument, database, time, log, ConfigurationValidator.Check);

    /// <summary>An object, not a tuple, because several threads read and replace it.</summary>
    PeriodLengths? lengths;

    /// <summary>The major version of the game that the configuration is made for.</summary>
    public int Major => GetProgramVersion(Root).Major;

    public static void Map(IEndpointRouteBuilder routes)
    {
        var group = routes.MapGroup("/configuration/api/project/{key}").RequireContentKey();
        group.MapGet("/versions", (Configuration configuration) => configuration.GetVersions());
        group.MapGet("/config/Config/{version}", (string version, Configuration configuration) => configuration.GetDocument(version));
    }

    /// <summary>A section, or default if it is missing or invalid.</summary>
    public T? Read<T>(string name)
    {
        try
        {
            // A missing section arrives as an Undefined element. Deserialize would throw an
            // InvalidOperationException for it, which the catch below doesn't handle.
            return GetSection(name) is { ValueKind: not JsonValueKind.Undefined } section ? section.Deserialize<T>() : default;
        }
        catch (JsonException exception)
        {
            LogUnreadableSection(name, exception.Message);
            return default;
        }
    }

    /// <summary>The edition with this number, or the newest one if that isn't kept any more.</summary>
    public Edition GetEdition(int? patch) => (patch is { } number ? publishedDocument.Find(number) : null) ?? publishedDocument.Latest;

    /// <summary>The lengths of a period in all editions that are kept, the newest first.</summary>
    public IEnumerable<TimeSpan> LengthsOfPeriod(LeaderboardKind kind)
    {
        // Read before the editions: if a new one is published in between, the cache carries the
        // older number and the next call builds it again.
        var patch = publishedDocument.Latest.Patch;
        // The local copy keeps the check and the result consistent when another thread replaces
        // the field.
        var cached = lengths;
        if (cached?.Patch != patch)
        {
            var all =
                from edition in publishedDocument.GetEditions()
                from periodKind in Enum.GetValues<LeaderboardKind>()
                select (Kind: periodKind, Length: GetLengthOfPeriod(edition.Root, periodKind));
            // Distinct drops repeated lengths: editions with 7, 7 and 3 days give 7 and 3.
            lengths = cached = new(patch, all.Distinct().ToLookup(entry => entry.Kind, entry => entry.Length));
        }
        return cached.ByKind[kind];
    }

    /// <summary>Publishes changed files.</summary>
    public Task Refresh() => publishedDocument.Refresh();

    JsonElement Root => publishedDocument.Latest.Root;

    JsonElement GetSection(string name) => GetMember(Root, name);

    async Task<JsonResponse> GetVersions()
    {
        var edition = await publishedDocument.Refresh();
        var (major, minor) = GetProgramVersion(edition.Root);
        var version = new
        {
            id = edition.Patch.ToString(CultureInfo.InvariantCulture),
            version = $"{major}.{minor}.{edition.Patch}",
            active = true,
            last_config_modification = TimeStamp.Of(edition),
            major_version = major,
            minor_version = minor,
            patch_version = edition.Patch,
        };
        return JsonResponse.Of(new[] { version });
    }

    JsonResponse GetDocument(string version)
    {
        // Only the third part of the version selects the edition: "2.5.7" finds patch 7, whatever
        // the major and minor numbers are. "2.5" also parses, but its Build is -1.
        if (!Version.TryParse(version, out var requested) || publishedDocument.Find(patch: requested.Build) is not { } edition)
            throw ApiException.NotFound("There is no such configuration.");

        // Built at the first request and kept with the edition, so later requests needn't parse
        // and serialize the document again.
        return edition.Response ??= JsonResponse.Compressible(AddVersion(edition));
    }

    static byte[] AddVersion(Edition edition)
    {
        // Parses the text into a new tree, so the change below doesn't touch the edition. The
        // whole "version" section is replaced, so other members of version.json don't reach the
        // game.
        var document = JsonNode.Parse(edition.Text)!.AsObject();
        var (major, minor) = GetProgramVersion(edition.Root);
        document["version"] = new JsonObject { ["major"] = major, ["minor"] = minor, ["patch"] = edition.Patch };
        return JsonResponse.Serialize(document);
    }

    static JsonObject CreateDocument(SortedDictionary<string, JsonNode?> files)
    {
        var document = new JsonObject(files.Select(file => KeyValuePair.Create(file.Key, file.Value)));
        // A missing version.json is fine, because GetProgramVersion then uses the server's own
        // version. One that is there must have both numbers, so that they aren't mixed from two
        // sources.
        if (document["version"] is { } version && (version is not JsonObject || version["major"] is null || version["minor"] is null))
            throw new JsonException("version.json: \"major\" and \"minor\" are needed.");
        return document;
    }

    static TimeSpan GetLengthOfPeriod(JsonElement root, LeaderboardKind kind)
    {
        var seconds = kind == LeaderboardKind.Challenge
            ? GetNumber(GetMember(GetMember(root, "raids"), "battleSettings"), "eventRaidDuration")
            : GetNumber(GetMember(root, "pvp"), "eventInterval");
        // A missing, zero or negative number gives one day, so a period is always longer than
        // zero. An "eventInterval" of 3600 gives one hour.
        return seconds > 0 ? TimeSpan.FromSeconds(seconds.Value) : TimeSpan.FromDays(1);
    }

    static (int Major, int Minor) GetProgramVersion(JsonElement root)
    {
        var version = GetMember(root, "version");
        return ((int)(GetNumber(version, "major") ?? ownVersion.Major), (int)(GetNumber(version, "minor") ?? ownVersion.Minor));
    }

    /// <summary>
    /// Returns an Undefined element instead of throwing, also when the section itself is Undefined.
    /// Calls can therefore be nested: without "raids", the lookup of "battleSettings" and then
    /// GetNumber simply find nothing.
    /// </summary>
    static JsonElement GetMember(JsonElement section, string name) =>
        section.ValueKind == JsonValueKind.Object && section.TryGetProperty(name, out var member) ? member : default;

    static double? GetNumber(JsonElement section, string name) =>
        GetMember(section, name) is { ValueKind: JsonValueKind.Number } member ? member.GetDouble() : null;

    sealed record PeriodLengths(int Patch, ILookup<LeaderboardKind, TimeSpan> ByKind);

    [LoggerMessage(Level = LogLevel.Warning, Message = "The section {Name} of the configuration can't be read: {Reason}")]
    partial void LogUnreadableSection(string name, string reason);
}
