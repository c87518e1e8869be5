using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// More points than anybody can have come to by now, however many tickets and portals were bought. What a game reports beyond that
/// counts as so much: one changed game must not spoil a whole ranking.
/// </summary>
sealed class ScoreCeiling(Configuration configuration, Periods periods, TimeProvider time)
{
    /// <summary>However weak the others are: one has to walk in, and out again.</summary>
    static readonly TimeSpan shortestFight = TimeSpan.FromSeconds(10);

    public double Of(Board board)
    {
        var now = time.GetUtcNow() + Periods.Tolerance;
        var played = (periods.EndOf(board) is { } end && end < now ? end : now) - board.Start;
        return board.Kind == BoardKind.Ranked ? OfArena(played) : OfEvent(played);
    }

    double OfArena(TimeSpan played) =>
        configuration.Read<ArenaSection>("pvp") is { Victory: > 0 and var victory } ? Math.Ceiling(played / shortestFight) * victory : double.PositiveInfinity;

    /// <summary>
    /// All stages of the raid can be won once until it begins again, and that in no time. One more fight may be under way when it does.
    /// </summary>
    double OfEvent(TimeSpan played)
    {
        var raids = configuration.Read<RaidsSection>("raids");
        var best = raids?.Events?.Select(raid => raid.Stages?.Sum(stage => stage.Rewards?.Score ?? 0) ?? 0).DefaultIfEmpty().Max() ?? 0;
        return best > 0 && raids!.Settings is { ResetDuration: > 0 and var seconds } ? (Math.Floor(played.TotalSeconds / seconds) + 2) * best : double.PositiveInfinity;
    }

    sealed record ArenaSection([property: JsonPropertyName("scoreGainVicotry")] double Victory);

    sealed record RaidsSection(
        [property: JsonPropertyName("eventRaids")] List<RaidSection>? Events, [property: JsonPropertyName("battleSettings")] SettingsSection? Settings);

    sealed record SettingsSection([property: JsonPropertyName("eventRaidResetDuration")] double ResetDuration);

    sealed record RaidSection([property: JsonPropertyName("stages")] List<StageSection>? Stages);

    sealed record StageSection([property: JsonPropertyName("rewards")] RewardsSection? Rewards);

    sealed record RewardsSection([property: JsonPropertyName("score")] double Score);
}
