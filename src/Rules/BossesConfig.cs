using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>The bosses that guilds fight. What a skill is made of only matters to the game.</summary>
public sealed class BossesConfig<TAction>
{
    public const int NoBoss = -1;

    [JsonPropertyName("bosses")] public List<BossConfig<TAction>> Bosses { get; init; } = [];

    /// <summary>Seconds.</summary>
    [JsonPropertyName("fightDuration")] public int FightDuration { get; init; }

    /// <summary>How long a guild waits for its next boss.</summary>
    [JsonPropertyName("cooldownMinutes")] public int CooldownMinutes { get; init; }

    /// <summary>What it costs to have the next boss at once, by the "Minutes" still to wait.</summary>
    [JsonPropertyName("diamondCost")] public string DiamondCostExpression { get; init; } = "Minutes";

    /// <summary>Who was knocked down so often is as large as he gets.</summary>
    [JsonPropertyName("maxKillsPerFight")] public int MaxKillsPerFight { get; init; }

    /// <summary>None for one who is there no longer, or only on newer servers.</summary>
    public BossConfig<TAction>? Find(int id) => Bosses.Find(boss => boss.Id == id);

    /// <summary>Any boss but the one that was there, where there is another.</summary>
    public BossConfig<TAction> RandomConfig(int currentBossId, RandomGenerator random)
    {
        var hasOthers = currentBossId != NoBoss && Bosses.Exists(boss => boss.Id != Bosses[0].Id);
        while (true)
        {
            var boss = Bosses[random.Range(0, Bosses.Count)];
            if (!hasOthers || boss.Id != currentBossId)
                return boss;
        }
    }

    public int DiamondCost(int minutes) => Expression.EvaluateToInt(DiamondCostExpression, "Minutes", minutes);

    /// <summary>What a guild pays for a boss that is still to come; never nothing.</summary>
    public int SkipCost(DateTime startTime, DateTime now) => Math.Max(1, DiamondCost((int)Math.Clamp((startTime - now).TotalMinutes, 0, int.MaxValue)));
}
