using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A kind of trap. The ids start at 0, in the order of the places on the shelf.</summary>
public sealed class TrapConfig
{
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>A localization key.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    /// <summary>The relative frequency with which the workshop makes this kind.</summary>
    [JsonPropertyName("probability")] public int Probability { get; init; }

    [JsonPropertyName("attack")] public ActionConfig Attack { get; init; } = new();

    [JsonPropertyName("damageExponent")] public float DamageExponent { get; init; }

    [JsonPropertyName("damageMultiplier")] public float DamageMultiplier { get; init; }

    /// <summary>The linear part of the growth, for each raid level.</summary>
    [JsonPropertyName("damageBowStrength")] public float DamageBowStrength { get; init; }

    /// <param name="key"><see cref="Name"/> or <see cref="ITrap.Name"/>.</param>
    public static string LocalizeTrapName(string key) => Localizer.L(key);

    /// <param name="key"><see cref="Description"/> or <see cref="ITrap.Description"/>.</param>
    public static string LocalizeTrapDescription(string key) => Localizer.L(key);

    /// <summary>The strength of the trap on a raid stage. It grows faster than linearly, because the enemies do too.</summary>
    public float ValueAt(int raidLevel)
    {
        // Without this check, 0 times an infinite power would be NaN.
        var growth = DamageMultiplier == 0 ? 0 : DamageMultiplier * MathF.Pow(Attack.Value, DamageExponent * raidLevel);
        return Attack.Value + raidLevel * (DamageBowStrength + raidLevel * growth);
    }
}
