/*
 * Holds one row of a progression table: single factors for health and speed, and a set of four
 * factors for the attack and another for the special skill.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The multipliers of one upgrade level. Every stat has its own level and reads its own entry.</summary>
public sealed class AvatarProgressionLevelConfig(
    float health, float speed, AvatarActionProgression attack, AvatarActionProgression special)
{
    // For JSON.
    AvatarProgressionLevelConfig() : this(0, 0, new(0, 0, 0, 0), new(0, 0, 0, 0)) { }

    [JsonPropertyName("hp")] public float Health { get; } = health;

    [JsonPropertyName("sp")] public float Speed { get; } = speed;

    [JsonPropertyName("a")] public AvatarActionProgression Attack { get; } = attack;

    [JsonPropertyName("s")] public AvatarActionProgression Special { get; } = special;
}

/// <summary>
/// A factor of 1 leaves the configured number as it is, so AvatarConfig passes 1, 1, 1, 1 for a
/// minion without upgrades. Targets, area and delay have no factor here.
/// </summary>
public sealed class AvatarActionProgression(float value, float range, float cooldown, float duration)
{
    [JsonPropertyName("v")] public float Value { get; } = value;

    [JsonPropertyName("r")] public float Range { get; } = range;

    [JsonPropertyName("c")] public float Cooldown { get; } = cooldown;

    [JsonPropertyName("d")] public float Duration { get; } = duration;
}
