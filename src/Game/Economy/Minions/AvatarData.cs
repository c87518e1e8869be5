using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Saved data of one minion, changed in place.</summary>
public sealed class AvatarData
{
    public const int MAX_EVOLUTION_LEVEL = 2;

    /// <summary>Squads and arena groups refer to the minion by this id.</summary>
    [JsonPropertyName("id")] public string Id { get; private set; } = Guid.NewGuid().ToString();

    [JsonPropertyName("shardId")] public int ShardId { get; init; }

    [JsonPropertyName("evolutionLevel")]
    public int EvolutionLevel { get; set => field = Math.Clamp(value, 0, MAX_EVOLUTION_LEVEL); }

    [JsonPropertyName("shards")] public int Shards { get; set; }

    [JsonPropertyName("healthUpgradeLevel")]
    public int HealthUpgradeLevel
    {
        get;
        set
        {
            field = Math.Max(0, value);
            MaxHealthUpgradeLevel = Math.Max(MaxHealthUpgradeLevel, field);
        }
    }

    [JsonPropertyName("speedUpgradeLevel")]
    public int SpeedUpgradeLevel
    {
        get;
        set
        {
            field = Math.Max(0, value);
            MaxSpeedUpgradeLevel = Math.Max(MaxSpeedUpgradeLevel, field);
        }
    }

    [JsonPropertyName("attackUpgradeLevel")]
    public int AttackUpgradeLevel
    {
        get;
        set
        {
            field = Math.Max(0, value);
            MaxAttackUpgradeLevel = Math.Max(MaxAttackUpgradeLevel, field);
        }
    }

    [JsonPropertyName("specialUpgradeLevel")]
    public int SpecialUpgradeLevel
    {
        get;
        set
        {
            field = Math.Max(0, value);
            MaxSpecialUpgradeLevel = Math.Max(MaxSpecialUpgradeLevel, field);
        }
    }

    /// <summary>The highest level ever reached. Resets don't lower it.</summary>
    [JsonPropertyName("maxHealthUpgradeLevel")] public int MaxHealthUpgradeLevel { get; private set; }

    [JsonPropertyName("maxSpeedUpgradeLevel")] public int MaxSpeedUpgradeLevel { get; private set; }

    [JsonPropertyName("maxAttackUpgradeLevel")] public int MaxAttackUpgradeLevel { get; private set; }

    [JsonPropertyName("maxSpecialUpgradeLevel")] public int MaxSpecialUpgradeLevel { get; private set; }

    /// <summary>In slot order. Empty slots are not saved, so artefacts move up when the game is loaded.</summary>
    [JsonPropertyName("artefacts")] public List<ArtefactData> Artefacts { get; init; } = [];

    [JsonPropertyName("unlockedArtefactSlots")] public int UnlockedArtefactSlots { get; set; }

    /// <summary>How the minion moves in a fight. Below 1 its type decides.</summary>
    [JsonPropertyName("selectedBehaviour")] public int SelectedBehaviour { get; set; } = -1;

    /// <summary>The number of shards when the player last looked at the minion.</summary>
    [JsonPropertyName("lastViewedProgLevel")] public int LastViewedShardCount { get; set; }

    [JsonPropertyName("wasSplit")] public bool WasSplit { get; set; }

    [JsonPropertyName("evolutionSpecials")] public List<AvatarEvolutionSpecialData> EvolutionSpecials { get; set; } = [];
}
