using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>A guild's boss. It never dies: at 0 health it gains a level and stands up again, which counts as a kill.</summary>
public sealed class BossConfig<TAction>
{
    /// <summary>Must not be the shard id of a minion. The figure is found by <see cref="Name"/>.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A formula of "Level", the level reached in this fight.</summary>
    [JsonPropertyName("health")] public string HealthExpression { get; init; } = "";

    /// <summary>In percent.</summary>
    [JsonPropertyName("evadeChance")] public int EvadeChance { get; init; }

    /// <summary>The strength of its skills: a formula of "Level", the level reached in this fight.</summary>
    [JsonPropertyName("boost")] public string BoostExpression { get; init; } = "";

    /// <summary>In the order in which they are tried.</summary>
    [JsonPropertyName("specials")] public List<TAction> Specials { get; init; } = [];

    /// <summary>Kills by all members together until the next boss comes.</summary>
    [JsonPropertyName("killsRequired")] public int KillsRequired { get; init; }

    /// <summary>Guild experience for reaching <see cref="KillsRequired"/>.</summary>
    [JsonPropertyName("xpRewardTotal")] public int XpRewardTotal { get; init; }

    /// <summary>A number from the game's Backgrounds.</summary>
    [JsonPropertyName("background")] public int Background { get; init; }

    public int HealthAt(int level) => Expression.EvaluateToInt(HealthExpression, "Level", level);

    public int BoostAt(int level) => Expression.EvaluateToInt(BoostExpression, "Level", level);
}
