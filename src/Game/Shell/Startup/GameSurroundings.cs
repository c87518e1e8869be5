namespace Brindlefog;

/// <summary>What the game finds where it runs; the program decides it.</summary>
public sealed record GameSurroundings
{
    /// <summary>Address of the game server, without a "/" at the end.</summary>
    public required string Server { get; init; }

    /// <summary>Account, preferences and saves on that server.</summary>
    public required DataFolder Folder { get; init; }

    /// <summary>Where the player's own game lies, while this one is played on somebody else's server.</summary>
    public DataFolder? HomeFolder { get; init; }

    public required TolvanConfig Addresses { get; init; }

    public required SoundManager Sound { get; init; }

    /// <summary>
    /// Asks the server to take back an account, by id and PIN, that it doesn't know any more; and for a new PIN where the
    /// player has none. The answer is the PIN. Only a server of the player's own does that.
    /// </summary>
    public Func<string, string?, Task<string>>? RestoreAccount { get; init; }

    /// <summary>Outside services where players can sign in. A desktop has none.</summary>
    public IReadOnlyList<ISocialProvider> SocialProviders { get; init; } = [];

    /// <summary>Shows title and text outside the window, while that is minimised.</summary>
    public Action<string, string> Notify { get; init; } = Desktop.Notify;

    /// <summary>Where milestones on a player's way are counted.</summary>
    public AnalyticsSettings Analytics { get; init; } = new();

    /// <summary>Whether whoever plays may do what players may not.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>None for those beside the program. Whoever starts many games reads them once.</summary>
    public Localizer.LanguageData? Texts { get; init; }

    /// <summary>Features on top of the game's own, to try them out in it.</summary>
    public Action<Game.VM> AddFeatures { get; init; } = _ => { };

    /// <summary>Whether a newcomer is taken by the hand.</summary>
    public bool ShowTutorial { get; init; } = true;

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}
