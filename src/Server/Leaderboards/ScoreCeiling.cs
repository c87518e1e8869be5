using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// The highest score that a player can have reached by now, however many tickets and portals were bought. Higher reports are
/// reduced to it, so that a manipulated game can't spoil a whole ranking.
/// </summary>
sealed class ScoreCeiling(Configuration configuration, Periods periods, TimeProvider time)
{
    /// <summary>Even the weakest opponents take this long, because the squads have to walk in and out.</summary>
    static readonly TimeSpan shortestFight = TimeSpan.FromSeconds(10);

    public double Of(Leaderboard leaderboard)
    {
        var now = time.GetUtcNow() + Periods.Tolerance;
        var elapsed = (periods.EndOf(leaderboard) is { } end && end < now ? end : now) - leaderboard.Start;
        return leaderboard.Kind == LeaderboardKind.Ranked ? GetForArena(elapsed) : GetForEvent(elapsed);
    }

    double GetForArena(TimeSpan elapsed) =>
        configuration.Read<ArenaSection>("pvp") is { Victory: > 0 and var victory }
            ? Math.Ceiling(elapsed / shortestFight) * victory
            : double.PositiveInfinity;

    /// <summary>
    /// Each stage of the raid can be won once before every reset, and strong squads need hardly any time. One more reset is added,
    /// because a fight that begins before a reset may end after it.
    /// </summary>
    double GetForEvent(TimeSpan elapsed)
    {
        var raids = configuration.Read<RaidsSection>("raids");
        var maxPerReset = raids?.Events?.Select(raid => raid.Stages?.Sum(stage => stage.Rewards?.Score ?? 0) ?? 0).DefaultIfEmpty().Max() ?? 0;
        return maxPerReset > 0 && raids!.Settings is { ResetDuration: > 0 and var seconds }
            ? (Math.Floor(elapsed.TotalSeconds / seconds) + 2) * maxPerReset
            : double.PositiveInfinity;
    }

    sealed record ArenaSection([property: JsonPropertyName("scoreGainVicotry")] double Victory);

    sealed record RaidsSection(
        [property: JsonPropertyName("eventRaids")] List<RaidSection>? Events, [property: JsonPropertyName("battleSettings")] SettingsSection? Settings);

    sealed record SettingsSection([property: JsonPropertyName("eventRaidResetDuration")] double ResetDuration);

    sealed record RaidSection([property: JsonPropertyName("stages")] List<StageSection>? Stages);

    sealed record StageSection([property: JsonPropertyName("rewards")] RewardsSection? Rewards);

    sealed record RewardsSection([property: JsonPropertyName("score")] double Score);
}
