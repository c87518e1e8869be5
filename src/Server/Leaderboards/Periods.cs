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

    /// <returns>Null if no period starts at the board's time, or if it lies in the future.</returns>
    public DateTimeOffset? EndOf(Leaderboard board)
    {
        if (board.Start > time.GetUtcNow() + Tolerance)
            return null;
        var length = configuration.LengthsOfPeriod(board.Kind).FirstOrDefault(length => (board.Start - release).Ticks % length.Ticks == 0);
        return length > TimeSpan.Zero ? board.Start + length : null;
    }

    public Leaderboard Current(LeaderboardKind kind)
    {
        var (now, length) = (time.GetUtcNow(), configuration.LengthsOfPeriod(kind).First());
        var start = release + (Math.Floor((now - release) / length) * length);
        return new Leaderboard(kind, Leaderboard.NameOf(start), start);
    }

    /// <summary>Late points count until the next period is over too, because by then everybody has got the prize.</summary>
    public bool IsSettled(Leaderboard board) => EndOf(board) is { } end && time.GetUtcNow() - Tolerance >= end + (end - board.Start);

    public bool IsRunning(Leaderboard board) => time.GetUtcNow() - Tolerance < EndOf(board);
}
