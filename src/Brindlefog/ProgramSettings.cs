using Brindlefog.Server;
using Microsoft.Extensions.Configuration;

namespace Brindlefog.Program;

/// <summary>
/// What the player, or whoever starts the game, decides: as "--server URL" in the command, as BRINDLEFOG_SERVER in the
/// environment, or for everybody in settings.json beside the program.
/// </summary>
sealed class ProgramSettings
{
    public static readonly CommandLine CommandLine = new(
        """
        Brindlefog [OPTIONS]

        --server URL          play on this server; without it the game starts one of its own
        --data FOLDER         keep the account, saves and the window's place here
        --server-data FOLDER  where a server of its own keeps its data
        --analytics URL       where milestones are counted, if the player agrees; nowhere without it
        --developer true      open the way behind the scenes
        --until home          end as soon as the home screen stands there
        --help                show this

        Each of them can also stand in the environment (BRINDLEFOG_SERVER=URL) or in settings.json beside the program.
        """,
        unlisted: ["store", "support", "support-secret", "analytics-tokens", "error-mail"]);

    readonly IConfiguration values;

    public ProgramSettings(string[] args)
    {
        values = new ConfigurationBuilder()
            .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true)
            .AddEnvironmentVariables("BRINDLEFOG_")
            .AddCommandLine(args)
            .Build();
        Server = values["server"]?.Trim().TrimEnd('/') is { Length: > 0 } named ? Complete(named) : null;
        ComputerFolder = DataFolder.Find("Brindlefog", values["data"]);
    }

    /// <summary>The server of somebody else to play on; none for one of our own.</summary>
    public string? Server { get; }

    /// <summary>Where a server of our own keeps everything.</summary>
    public string ServerFolder => values["server-data"] ?? (values["data"] is null ? GameServerOptions.UsualDataFolder : Path.Combine(ComputerFolder.Path, "Server"));

    /// <summary>
    /// What belongs to this computer, whichever server the game is played on. There is one for all who write into it: on a full disk it
    /// keeps room for the largest file that it knows.
    /// </summary>
    public DataFolder ComputerFolder { get; }

    /// <summary>An account belongs to its server, so each named server has a folder of its own.</summary>
    public DataFolder PlayerFolder => Server is null ? ComputerFolder : new(Path.Combine(ComputerFolder.Path, "Servers", NameOf(Server)));

    /// <summary>For checks: the program ends as soon as the home screen stands there.</summary>
    public bool EndsAtHome => values["until"] == "home";

    /// <summary>Where milestones are counted: nowhere, unless an address is set, and each only with a token of its own.</summary>
    public AnalyticsSettings Analytics => new()
    {
        Address = values["analytics"]?.Trim().TrimEnd('/') is { Length: > 0 } address ? Complete(address) : "",
        Tokens = values.GetSection("analytics-tokens").GetChildren().ToDictionary(token => token.Key, token => token.Value ?? ""),
    };

    /// <summary>Opens the way behind the scenes.</summary>
    public bool IsForDevelopers => bool.TryParse(values["developer"], out var isForDevelopers) && isForDevelopers;

    /// <summary>From which errors are mailed; none unless all of it is set.</summary>
    public MailAccount? ErrorMail =>
        (values["error-mail:host"], values["error-mail:sender"], values["error-mail:password"], values["error-mail:recipient"])
            is ({ Length: > 0 } host, { Length: > 0 } sender, { Length: > 0 } password, { Length: > 0 } recipient)
            ? new(host, sender, password, recipient)
            : null;

    public TolvanConfig AddressesOn(string server) => TolvanConfig.At(server) with
    {
        StorePage = values["store"] ?? "",
        Support = values["support"] ?? "",
        SupportSecret = values["support-secret"] ?? "",
    };

    /// <summary>People say "play.example:5000".</summary>
    static string Complete(string address) => address.Contains("://", StringComparison.Ordinal) ? address : "http://" + address;

    /// <summary>"https://play.example:5000" becomes "play.example_5000".</summary>
    static string NameOf(string server)
    {
        var name = server[(server.IndexOf("://", StringComparison.Ordinal) is >= 0 and var scheme ? scheme + 3 : 0)..];
        return string.Concat(name.Select(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' ? letter : '_')).Trim('.');
    }
}
