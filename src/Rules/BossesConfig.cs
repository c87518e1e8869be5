using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>The bosses that guilds fight.</summary>
/// <typeparam name="TAction">A skill. Only the game interprets it; the server reads it as plain JSON.</typeparam>
public sealed class BossesConfig<TAction>
{
    public const int NoBoss = -1;

    [JsonPropertyName("bosses")] public List<BossConfig<TAction>> Bosses { get; init; } = [];

    /// <summary>In seconds.</summary>
    [JsonPropertyName("fightDuration")] public int FightDuration { get; init; }

    /// <summary>How long a guild waits for its next boss.</summary>
    [JsonPropertyName("cooldownMinutes")] public int CooldownMinutes { get; init; }

    /// <summary>The price of skipping the wait: a formula of the remaining "Minutes".</summary>
    [JsonPropertyName("diamondCost")] public string DiamondCostExpression { get; init; } = "Minutes";

    /// <summary>The level at which a boss has grown to its full size. It doesn't limit the kills.</summary>
    [JsonPropertyName("maxKillsPerFight")] public int MaxKillsPerFight { get; init; }

    /// <summary>Null for a boss that was removed, or that only a newer configuration has.</summary>
    public BossConfig<TAction>? Find(int id) => Bosses.Find(boss => boss.Id == id);

    /// <summary>A random boss, but not the current one if there are others.</summary>
    public BossConfig<TAction> RandomConfig(int currentBossId, RandomGenerator random)
    {
        var others = Bosses.FindAll(boss => boss.Id != currentBossId);
        var candidates = others.Count > 0 ? others : Bosses;
        return candidates[random.Range(0, candidates.Count)];
    }

    /// <summary>The result of the formula, which may be 0. <see cref="SkipCost"/> is the actual price.</summary>
    public int DiamondCost(int minutes) => Expression.EvaluateToInt(DiamondCostExpression, "Minutes", minutes);

    /// <summary>The price in guild diamonds of skipping the wait, at least 1.</summary>
    public int SkipCost(DateTime bossStart, DateTime now) => Math.Max(1, DiamondCost((int)Math.Clamp((bossStart - now).TotalMinutes, 0, int.MaxValue)));
}
