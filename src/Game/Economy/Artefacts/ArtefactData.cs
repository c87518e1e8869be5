using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Saved data of one artefact. Two records with the same id are equal, whatever their levels.</summary>
public sealed class ArtefactData : IEquatable<ArtefactData>
{
    // For JSON. An artefact that was saved without an id gets a new one.
    ArtefactData() { }

    public ArtefactData(
        string name, int baseType, Rarity rarity, int health, int speed, int attack, int special, int level)
        : this(Guid.NewGuid().ToString(), name, baseType, rarity, health, speed, attack, special, level) { }

    public ArtefactData(
        string id, string name, int baseType, Rarity rarity, int health, int speed, int attack, int special, int level)
    {
        Id = id;
        Name = name;
        BaseType = baseType;
        Rarity = rarity;
        Health = health;
        Speed = speed;
        Attack = attack;
        Special = special;
        Level = level;
    }

    [JsonPropertyName("id")] public string Id { get; private set; } = Guid.NewGuid().ToString();

    /// <summary>Four text keys joined by semicolons: rarity, prefix, item, suffix.</summary>
    [JsonPropertyName("name")] public string Name { get; private set; } = "";

    /// <summary>Selects the picture.</summary>
    [JsonPropertyName("baseType")] public int BaseType { get; private set; }

    [JsonPropertyName("rarity")] public Rarity Rarity { get; private set; }

    /// <summary>In percent at level 1, like the three below.</summary>
    [JsonPropertyName("health")] public int Health { get; private set; }

    [JsonPropertyName("speed")] public int Speed { get; private set; }

    [JsonPropertyName("attack")] public int Attack { get; private set; }

    [JsonPropertyName("special")] public int Special { get; private set; }

    [JsonPropertyName("level")] public int Level { get; set; }

    public bool Equals(ArtefactData? other) => other is not null && Id == other.Id;

    public override bool Equals(object? obj) => Equals(obj as ArtefactData);

    public override int GetHashCode() => Id.GetHashCode(StringComparison.Ordinal);
}
