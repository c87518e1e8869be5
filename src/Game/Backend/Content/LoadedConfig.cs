namespace Brindlefog;

/// <summary>The result of loading the configuration. Either a configuration, an error or a needed version is set.</summary>
public sealed record LoadedConfig
{
    public ConfigData? Config { get; init; }

    public TolvanBackend.Error? Error { get; init; }

    /// <summary>Set if every configuration needs a newer program: the highest version among them.</summary>
    public GameVersion? NeededVersion { get; init; }

    /// <summary>Whether the reason for the <see cref="Error"/> is that every configuration is for an older program.</summary>
    public bool IsServerOutdated { get; init; }
}
