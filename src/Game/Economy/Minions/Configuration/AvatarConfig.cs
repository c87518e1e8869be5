using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A minion at one evolution level. Its stats are those of a new minion, without upgrades and artefacts.</summary>
public sealed class AvatarConfig : IAvatarDescription
{
    static readonly AvatarActionProgression firstLevel = new(1, 1, 1, 1);

    AvatarAction? attackAction, specialAction;

    /// <summary>Unique for each minion and evolution level. The archive stores it.</summary>
    [JsonPropertyName("id")] public int ID { get; init; }

    /// <summary>Identifies the minion. The same at every evolution level.</summary>
    [JsonPropertyName("shardId")] public int ShardId { get; init; }

    /// <summary>Id of a table in <see cref="AvatarsConfig.Progressions"/>. All evolution levels use the one of level 0.</summary>
    [JsonPropertyName("progressId")] public int ProgressionId { get; init; }

    [JsonPropertyName("evolutionStep")] public int EvolutionLevel { get; init; }

    /// <summary>The English name. Also the key of its translations, and how stages refer to their enemies.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    [JsonPropertyName("faction")] public AvatarFaction Faction { get; init; }

    [JsonPropertyName("type")] public AvatarType Type { get; init; }

    [JsonPropertyName("rarity")] public Rarity Rarity { get; init; }

    [JsonPropertyName("health")] public float Health { get; init; }

    [JsonPropertyName("speed")] public float Speed { get; init; }

    /// <summary>In percent.</summary>
    [JsonPropertyName("critChance")] public float CritChance { get; init; }

    /// <summary>In percent.</summary>
    [JsonPropertyName("evadeChance")] public float EvadeChance { get; init; }

    [JsonPropertyName("attack")] public ActionConfig Attack { get; init; } = new();

    [JsonPropertyName("special")] public ActionConfig Special { get; init; } = new();

    /// <summary>The skills to choose from after the first and after the second evolution.</summary>
    [JsonPropertyName("evolutionSpecials")] public IReadOnlyList<EvolutionSpecialSelection> EvolutionSpecials { get; init; } = [];

    /// <summary>Whether its shards can be won in the game.</summary>
    [JsonPropertyName("ingameReceivable")] public bool InGameReceivable { get; init; }

    /// <summary>Premium minions are not in shard packs.</summary>
    [JsonPropertyName("premium")] public bool Premium { get; init; }

    public float HealthValueAtCurrentLevel => Health;

    public float HealthValueAtNextLevel => Health;

    public float SpeedValueAtCurrentLevel => Speed;

    public float SpeedValueAtNextLevel => Speed;

    public IAction AttackActionAtCurrentLevel => attackAction ??= new AvatarAction(Attack, firstLevel, artefactBonus: 0);

    public IAction AttackActionAtNextLevel => AttackActionAtCurrentLevel;

    public IAction SpecialActionAtCurrentLevel => specialAction ??= new AvatarAction(Special, firstLevel, artefactBonus: 0);

    public IAction SpecialActionAtNextLevel => SpecialActionAtCurrentLevel;

    public int SpecialUpgradeLevel => 0;

    public float AttackRate => AttackActionAtCurrentLevel.Cooldown;

    /// <summary>Each argument can combine several flags.</summary>
    public bool Fits(Rarity rarity, AvatarFaction faction, AvatarType type) =>
        rarity.HasFlag(Rarity) && faction.HasFlag(Faction) && type.HasFlag(Type);

    public float HealthValueAtLevel(int level) => Health;

    public float SpeedValueAtLevel(int level) => Speed;

    public IAction AttackActionAtLevel(int level) => AttackActionAtCurrentLevel;
}
