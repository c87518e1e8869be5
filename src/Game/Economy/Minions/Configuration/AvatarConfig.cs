using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// A minion at one evolution step. It describes itself to the stat screens as the player would get it: at the first level,
/// without artefacts.
/// </summary>
public sealed class AvatarConfig : IAvatarDescription
{
    static readonly AvatarActionProgression firstLevel = new(1, 1, 1, 1);

    AvatarAction? attackAction, specialAction;

    /// <summary>Place in the collection, different for each minion and step.</summary>
    [JsonPropertyName("id")] public int ID { get; init; }

    /// <summary>Which minion this is, the same at every step.</summary>
    [JsonPropertyName("shardId")] public int ShardId { get; init; }

    /// <summary>The level table. Only that of step 0 counts.</summary>
    [JsonPropertyName("progressId")] public int ProgressionId { get; init; }

    [JsonPropertyName("evolutionStep")] public int EvolutionLevel { get; init; }

    /// <summary>The English name. Also the key of its translations, and what stages call their enemies by.</summary>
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

    /// <summary>What the first and the second special skill gained by evolving can be.</summary>
    [JsonPropertyName("evolutionSpecials")] public IReadOnlyList<EvolutionSpecialSelection> EvolutionSpecials { get; init; } = [];

    /// <summary>Whether its shards can be won in play.</summary>
    [JsonPropertyName("ingameReceivable")] public bool InGameReceivable { get; init; }

    /// <summary>Left out of shard packs.</summary>
    [JsonPropertyName("premium")] public bool Premium { get; init; }

    public float HealthValueAtCurrentLevel => Health;

    public float HealthValueAtNextLevel => Health;

    public float SpeedValueAtCurrentLevel => Speed;

    public float SpeedValueAtNextLevel => Speed;

    public IAction AttackActionAtCurrentLevel => attackAction ??= new AvatarAction(Attack, firstLevel, 0);

    public IAction AttackActionAtNextLevel => AttackActionAtCurrentLevel;

    public IAction SpecialActionAtCurrentLevel => specialAction ??= new AvatarAction(Special, firstLevel, 0);

    public IAction SpecialActionAtNextLevel => SpecialActionAtCurrentLevel;

    public int SpecialUpgradeLevel => 0;

    public float AttackRate => AttackActionAtCurrentLevel.Cooldown;

    /// <summary>Whether its rarity, faction and type lie within the given ones.</summary>
    public bool Fits(Rarity rarity, AvatarFaction faction, AvatarType type) =>
        rarity.HasFlag(Rarity) && faction.HasFlag(Faction) && type.HasFlag(Type);

    public float HealthValueAtLevel(int level) => Health;

    public float SpeedValueAtLevel(int level) => Speed;

    public IAction AttackActionAtLevel(int level) => AttackActionAtCurrentLevel;
}
