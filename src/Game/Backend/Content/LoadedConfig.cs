namespace Brindlefog;

/// <summary>The result of loading the configuration. Exactly one of the three properties is set.</summary>
public sealed record LoadedConfig
{
    public ConfigData? Config { get; init; }

    public TolvanBackend.Error? Error { get; init; }

    /// <summary>Set if every configuration needs a newer program: the highest version among them.</summary>
    public GameVersion? NeededVersion { get; init; }
}
