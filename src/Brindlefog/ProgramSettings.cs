using Brindlefog.Server;
using Microsoft.Extensions.Configuration;

namespace Brindlefog.Program;

/// <summary>
/// Settings from the command line (--server URL), the environment (BRINDLEFOG_SERVER) or settings.json beside the program. The
/// first of these that has a value wins.
/// </summary>
sealed class ProgramSettings
{
    public static readonly CommandLine CommandLine = new(
        """
        Brindlefog [OPTIONS]

        --server URL          the server to play on; by default the game starts its own
        --data FOLDER         the folder for the account, saves and window position
        --server-data FOLDER  the data folder of the game's own server
        --analytics URL       where to count milestones, if the player agrees; default: nowhere
        --developer true      add the developers' menu
        --until home          exit as soon as the home screen is shown
        --help                show this

        You can also set each option as an environment variable (BRINDLEFOG_SERVER=URL) or in settings.json beside the program.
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
        Server = values["server"]?.Trim().TrimEnd('/') is { Length: > 0 } address ? AddScheme(address) : null;
        ComputerFolder = DataFolder.Find("Brindlefog", values["data"]);
    }

    /// <summary>The address of the server to play on, or null to start one in this process.</summary>
    public string? Server { get; }

    /// <summary>The data folder of a server in this process.</summary>
    public string ServerFolder => values["server-data"]
        ?? (values["data"] is null ? GameServerOptions.DefaultDataFolder : Path.Combine(ComputerFolder.Path, "Server"));

    /// <summary>
    /// Files of this computer, whichever server the game is played on. All writers must share this object: it reserves disk space for
    /// the largest file it has seen.
    /// </summary>
    public DataFolder ComputerFolder { get; }

    /// <summary>Each named server has its own folder, because an account belongs to one server.</summary>
    public DataFolder PlayerFolder => Server is null ? ComputerFolder : new(Path.Combine(ComputerFolder.Path, "Servers", GetFolderName(Server)));

    /// <summary>For checks: ends the program as soon as the home screen is shown.</summary>
    public bool EndsAtHome => values["until"] == "home";

    /// <summary>Milestones are only sent if there is an address, and only those that have a token.</summary>
    public AnalyticsSettings Analytics => new()
    {
        Address = values["analytics"]?.Trim().TrimEnd('/') is { Length: > 0 } address ? AddScheme(address) : "",
        Tokens = values.GetSection("analytics-tokens").GetChildren().ToDictionary(token => token.Key, token => token.Value ?? ""),
    };

    /// <summary>Shows the tools for developers and their cheats.</summary>
    public bool IsForDevelopers => bool.TryParse(values["developer"], out var isForDevelopers) && isForDevelopers;

    /// <summary>The account that sends error reports. Null unless all four values are set.</summary>
    public MailAccount? ErrorMail =>
        (values["error-mail:host"], values["error-mail:sender"], values["error-mail:password"], values["error-mail:recipient"])
            is ({ Length: > 0 } host, { Length: > 0 } sender, { Length: > 0 } password, { Length: > 0 } recipient)
            ? new(host, sender, password, recipient)
            : null;

    public TolvanConfig GetTolvanConfig(string server) => TolvanConfig.At(server) with
    {
        StorePage = values["store"] ?? "",
        Support = values["support"] ?? "",
        SupportSecret = values["support-secret"] ?? "",
    };

    /// <summary>Adds the "http://" that players leave out.</summary>
    static string AddScheme(string address) => address.Contains("://", StringComparison.Ordinal) ? address : "http://" + address;

    /// <summary>"https://play.example:5000" becomes "play.example_5000".</summary>
    static string GetFolderName(string server)
    {
        var name = server.Split("://", 2)[1];
        return string.Concat(name.Select(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' ? letter : '_')).Trim('.');
    }
}
