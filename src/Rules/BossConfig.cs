using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>
/// One boss. It never dies: whenever its health is gone, it gains a level and stands up again, and that counts as a kill.
/// </summary>
public sealed class BossConfig<TAction>
{
    /// <summary>Also names the figure, so no minion has it.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>By the "Level" that it has reached in this fight.</summary>
    [JsonPropertyName("health")] public string HealthExpression { get; init; } = "";

    /// <summary>Percent.</summary>
    [JsonPropertyName("evadeChance")] public int EvadeChance { get; init; }

    /// <summary>How strong its skills are, by the "Level" that it has reached in this fight.</summary>
    [JsonPropertyName("boost")] public string BoostExpression { get; init; } = "";

    /// <summary>In the order in which they are tried.</summary>
    [JsonPropertyName("specials")] public List<TAction> Specials { get; init; } = [];

    /// <summary>So many kills by all members together, and the next boss comes.</summary>
    [JsonPropertyName("killsRequired")] public int KillsRequired { get; init; }

    /// <summary>What the guild gets for that.</summary>
    [JsonPropertyName("xpRewardTotal")] public int XpRewardTotal { get; init; }

    [JsonPropertyName("background")] public int Background { get; init; }

    public int HealthAt(int level) => Expression.EvaluateToInt(HealthExpression, "Level", level);

    public int BoostAt(int level) => Expression.EvaluateToInt(BoostExpression, "Level", level);
}
