using System.Text.Json.Serialization;

namespace Brindlefog.Shell;

/// <summary>The game's configuration, a section for each feature. The game only reads it.</summary>
public sealed class ConfigData
{
    [JsonPropertyName("version")]
    public GameVersion? Version { get; private set; }

    /// <summary>How many minions fight in one squad.</summary>
    [JsonPropertyName("squadSize")]
    public int SquadSize { get; private set; } = 9;
}
