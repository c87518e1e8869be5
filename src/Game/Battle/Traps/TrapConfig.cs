using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A kind of trap. The kinds are numbered from 0, in the order of their places on the shelf.</summary>
public sealed class TrapConfig
{
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    /// <summary>How often the workshop makes this kind, compared with the others.</summary>
    [JsonPropertyName("probability")] public int Probability { get; init; }

    [JsonPropertyName("attack")] public ActionConfig Attack { get; init; } = new();

    [JsonPropertyName("damageExponent")] public float DamageExponent { get; init; }

    [JsonPropertyName("damageMultiplier")] public float DamageMultiplier { get; init; }

    [JsonPropertyName("damageBowStrength")] public float DamageBowStrength { get; init; }

    /// <param name="key">The <see cref="Name"/> of a kind of traps, or of a laid trap.</param>
    public static string LocalizeTrapName(string key) => Localizer.L(key);

    /// <param name="key">The <see cref="Description"/> of a kind of traps, or of a laid trap.</param>
    public static string LocalizeTrapDescription(string key) => Localizer.L(key);

    /// <summary>How strong the trap is on a stage: more than in a straight line, because the enemies grow like that too.</summary>
    public float ValueAt(int raidLevel)
    {
        var growth = DamageMultiplier == 0 ? 0 : DamageMultiplier * MathF.Pow(Attack.Value, DamageExponent * raidLevel);
        return Attack.Value + raidLevel * (DamageBowStrength + raidLevel * growth);
    }
}
