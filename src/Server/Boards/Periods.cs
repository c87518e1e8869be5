namespace Brindlefog.Server;

/// <summary>
/// The event raids and arena seasons follow one another without a gap from the release of the game on. After a change of their
/// length, whoever is in the middle of one goes on with it.
/// </summary>
sealed class Periods(Configuration configuration, TimeProvider time)
{
    static readonly DateTimeOffset release = new(2022, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>How far a player's clock may differ.</summary>
    public static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(5);

    /// <returns>None for a board that is named by no period, or by one that hasn't begun.</returns>
    public DateTimeOffset? EndOf(Board board)
    {
        if (board.Start > time.GetUtcNow() + Tolerance)
            return null;
        var length = configuration.LengthsOfPeriod(board.Kind).FirstOrDefault(length => (board.Start - release).Ticks % length.Ticks == 0);
        return length > TimeSpan.Zero ? board.Start + length : null;
    }

    /// <summary>The board on which scores are collected now.</summary>
    public Board Current(BoardKind kind)
    {
        var (now, length) = (time.GetUtcNow(), configuration.LengthsOfPeriod(kind).First());
        var start = release + (Math.Floor((now - release) / length) * length);
        return new Board(kind, Board.NameOf(start), start);
    }

    /// <summary>Points that were still on their way when a period ended count until the next one is over too: by then everybody has had the prize.</summary>
    public bool IsSettled(Board board) => EndOf(board) is { } end && time.GetUtcNow() - Tolerance >= end + (end - board.Start);

    public bool IsRunning(Board board) => time.GetUtcNow() - Tolerance < EndOf(board);
}
