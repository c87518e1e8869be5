namespace Brindlefog;

/// <summary>How loading the configuration ended: exactly one of the three is there.</summary>
public sealed record LoadedConfig
{
    public ConfigData? Config { get; init; }

    public TolvanBackend.Error? Error { get; init; }

    /// <summary>There are only configurations for newer programs; the newest of them.</summary>
    public GameVersion? NeededVersion { get; init; }
}
