namespace Brindlefog;

/// <summary>The state or the result of the start-up, or of a synchronisation after an absence.</summary>
public enum InitResult
{
    /// <summary>Nothing has begun yet, or only the clock is being synchronised.</summary>
    None,

    /// <summary>The steps are running, and the loading screen shows them.</summary>
    Progress,

    Success,

    /// <summary>Only the clock was synchronised, after a short absence.</summary>
    Pass,

    ConsentError,
    TolvanConfigLoadError,
    LocaLoadError,
    LoginError,
    FacebookLoginError,
    GoogleLoginError,
    IosLoginError,

    /// <summary>The server refuses this account.</summary>
    Banned,

    CreateUserError,
    LoadSaveGameError,
    TimeSyncError,
    GameConfigLoadError,

    /// <summary>Everything was loaded, but creating the game has failed.</summary>
    StartGameError,

    /// <summary>Every configuration needs a newer program.</summary>
    VersionUpdateError,

    /// <summary>Every configuration is for an older program, so the server's host has to update it.</summary>
    ServerVersionError,
}
