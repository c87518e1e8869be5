namespace Brindlefog.Server;

/// <summary>
/// The periods of event raids and arena seasons. They follow each other without a gap since the release of the game. If their
/// length changes, a period that has begun can still be finished.
/// </summary>
sealed class Periods(Configuration configuration, TimeProvider time)
{
    static readonly DateTimeOffset release = new(2022, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>How far a player's clock may be off.</summary>
    public static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(5);

    /// <returns>Null if no period starts at the leaderboard's time, or if that is in the future.</returns>
    public DateTimeOffset? EndOf(Leaderboard leaderboard)
    {
        if (leaderboard.Start > time.GetUtcNow() + Tolerance)
            return null;
        var length = configuration.LengthsOfPeriod(leaderboard.Kind).FirstOrDefault(length => (leaderboard.Start - release).Ticks % length.Ticks == 0);
        return length > TimeSpan.Zero ? leaderboard.Start + length : null;
    }

    public Leaderboard Current(LeaderboardKind kind)
    {
        var (now, length) = (time.GetUtcNow(), configuration.LengthsOfPeriod(kind).First());
        var start = release + (Math.Floor((now - release) / length) * length);
        return new Leaderboard(kind, Leaderboard.NameOf(start), start);
    }

    /// <summary>Late points count until the end of the next period. By then everybody has received the prize.</summary>
    public bool IsSettled(Leaderboard leaderboard) => EndOf(leaderboard) is { } end && time.GetUtcNow() - Tolerance >= end + (end - leaderboard.Start);

    public bool IsRunning(Leaderboard leaderboard) => time.GetUtcNow() - Tolerance < EndOf(leaderboard);
}
