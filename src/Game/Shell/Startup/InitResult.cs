namespace Brindlefog;

/// <summary>How the start-up, or a synchronisation after the player was away, stands or has ended.</summary>
public enum InitResult
{
    None,

    /// <summary>The steps are running; the loading screen shows them.</summary>
    Progress,

    Success,

    /// <summary>Only the clock was synchronised.</summary>
    Pass,

    ConsentError,
    TolvanConfigLoadError,
    LocaLoadError,
    LoginError,
    FacebookLoginError,
    GoogleLoginError,
    IosLoginError,

    /// <summary>The server doesn't let this account in.</summary>
    Banned,

    CreateUserError,
    LoadSaveGameError,
    TimeSyncError,
    GameConfigLoadError,

    /// <summary>Everything is there, but no game comes of it.</summary>
    StartGameError,

    /// <summary>There are only configurations for newer programs.</summary>
    VersionUpdateError,
}
