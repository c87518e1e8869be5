namespace Brindlefog;

/// <summary>What the program provides to the game.</summary>
public sealed record GameDependencies
{
    /// <summary>Address of the game server, without a trailing "/".</summary>
    public required string Server { get; init; }

    /// <summary>Contains the account, the preferences and the saves for that server.</summary>
    public required DataFolder Folder { get; init; }

    /// <summary>Contains the player's own game, while playing on somebody else's server. Otherwise null.</summary>
    public DataFolder? HomeFolder { get; init; }

    /// <summary>The configuration and the texts usually come from <see cref="Server"/> too.</summary>
    public required TolvanConfig Addresses { get; init; }

    public required SoundManager Sound { get; init; }

    /// <summary>
    /// Asks the server to restore an account that it has lost, by id and PIN. Without a PIN, the server issues a new one. Returns the PIN.
    /// Null unless it is the player's own server.
    /// </summary>
    public Func<string, string?, Task<string>>? RestoreAccount { get; init; }

    /// <summary>Third-party services where players can sign in. A desktop has none.</summary>
    public IReadOnlyList<ISocialProvider> SocialProviders { get; init; } = [];

    /// <summary>Shows a title and a text outside the window while it is minimised.</summary>
    public Action<string, string> Notify { get; init; } = Desktop.Notify;

    public AnalyticsSettings Analytics { get; init; } = new();

    /// <summary>Enables the cheats.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>Null for the texts beside the program. A program that starts many games loads them once and passes them here.</summary>
    public Localizer.LanguageData? Texts { get; init; }

    /// <summary>Adds features to the game's own, to try them out.</summary>
    public Action<Game.VM> AddFeatures { get; init; } = _ => { };

    public bool ShowTutorial { get; init; } = true;

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}
