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

    readonly PublishedDocument publishedDocument = new("configuration", options.ConfigurationFolder, Join, database, time, log, ConfigurationValidator.Check);

    (int Patch, ILookup<LeaderboardKind, TimeSpan> ByKind)? lengths;

    public int Major => ProgramVersion(Root).Major;

    public static void Map(IEndpointRouteBuilder routes)
    {
        var group = routes.MapGroup("/configuration/api/project/{key}").RequireContentKey();
        group.MapGet("/versions", (Configuration configuration) => configuration.Versions());
        group.MapGet("/config/Config/{version}", (string version, Configuration configuration) => configuration.Document(version));
    }

    /// <summary>A section, or default if it is missing or invalid.</summary>
    public T? Read<T>(string name)
    {
        try
        {
            return Section(name) is { ValueKind: not JsonValueKind.Undefined } section ? section.Deserialize<T>() : default;
        }
        catch (JsonException exception)
        {
            LogNonsense(name, exception.Message);
            return default;
        }
    }

    /// <summary>The edition with this number, or the newest one if that isn't kept any more.</summary>
    public Edition Edition(int? patch) => (patch is { } wanted ? publishedDocument.Find(wanted) : null) ?? publishedDocument.Latest;

    /// <summary>The lengths of a period in all editions that are kept, the newest first.</summary>
    public IEnumerable<TimeSpan> LengthsOfPeriod(LeaderboardKind kind)
    {
        var patch = publishedDocument.Latest.Patch;
        if (lengths is not { } known || known.Patch != patch)
        {
            var all = publishedDocument.GetEditions().SelectMany(edition => Enum.GetValues<LeaderboardKind>(), (edition, kind) => (Kind: kind, Length: LengthOfPeriod(edition.Root, kind)));
            lengths = known = (patch, all.Distinct().ToLookup(entry => entry.Kind, entry => entry.Length));
        }
        return known.ByKind[kind];
    }

    /// <summary>Publishes changed files.</summary>
    public Task Refresh() => publishedDocument.Refresh();

    JsonElement Root => publishedDocument.Latest.Root;

    JsonElement Section(string name) => Member(Root, name);

    async Task<JsonResponse> Versions()
    {
        var edition = await publishedDocument.Refresh();
        var (major, minor) = ProgramVersion(edition.Root);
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

    JsonResponse Document(string version)
    {
        if (!Version.TryParse(version, out var wanted) || publishedDocument.Find(wanted.Build) is not { } edition)
            throw ApiException.NotFound("There is no such configuration.");

        return edition.Response ??= JsonResponse.Compressible(WithVersion(edition));
    }

    static byte[] WithVersion(Edition edition)
    {
        var document = JsonNode.Parse(edition.Text)!.AsObject();
        var (major, minor) = ProgramVersion(edition.Root);
        document["version"] = new JsonObject { ["major"] = major, ["minor"] = minor, ["patch"] = edition.Patch };
        return JsonResponse.Serialize(document);
    }

    static JsonObject Join(SortedDictionary<string, JsonNode?> files)
    {
        var document = new JsonObject(files.Select(file => KeyValuePair.Create(file.Key, file.Value)));
        if (document["version"] is { } version && (version is not JsonObject || version["major"] is null || version["minor"] is null))
            throw new JsonException("version.json: \"major\" and \"minor\" are needed.");
        return document;
    }

    static TimeSpan LengthOfPeriod(JsonElement root, LeaderboardKind kind)
    {
        var seconds = kind == LeaderboardKind.Challenge
            ? Number(Member(Member(root, "raids"), "battleSettings"), "eventRaidDuration")
            : Number(Member(root, "pvp"), "eventInterval");
        return seconds > 0 ? TimeSpan.FromSeconds(seconds.Value) : TimeSpan.FromDays(1);
    }

    static (int Major, int Minor) ProgramVersion(JsonElement root)
    {
        var version = Member(root, "version");
        return ((int)(Number(version, "major") ?? ownVersion.Major), (int)(Number(version, "minor") ?? ownVersion.Minor));
    }

    static JsonElement Member(JsonElement section, string name) =>
        section.ValueKind == JsonValueKind.Object && section.TryGetProperty(name, out var member) ? member : default;

    static double? Number(JsonElement section, string name) =>
        Member(section, name) is { ValueKind: JsonValueKind.Number } member ? member.GetDouble() : null;

    [LoggerMessage(Level = LogLevel.Warning, Message = "The section {Name} of the configuration can't be read: {Reason}")]
    partial void LogNonsense(string name, string reason);
}
