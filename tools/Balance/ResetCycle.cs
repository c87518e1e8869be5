namespace Brindlefog.Balance;

/// <summary>
/// The time from one reset to the next. All times are seconds of play on the main road alone, so that a long evening in the arena
/// doesn't make a round look slow.
/// </summary>
/// <param name="record">The furthest stage of all earlier rounds.</param>
/// <param name="goldBoost">Percent more gold than in the first round.</param>
public sealed class ResetCycle(double begin, int record, float goldBoost)
{
    /// <summary>The same stages for all rounds, because the record moves further away each time.</summary>
    public static readonly int[] Marks = [50, 100, 150, 200, 250];

    readonly Dictionary<int, double> marks = [];

    public float GoldBoost => goldBoost;

    /// <summary>The furthest stage.</summary>
    public int Stage { get; private set; } = 1;

    public double Duration { get; private set; }

    /// <summary>Null if the player never got further than before.</summary>
    public double? TimeToRecord { get; private set; }

    public double? TimeTo(int mark) => marks.TryGetValue(mark, out var time) ? time : null;

    public void Note(int stage, double time)
    {
        Duration = time - begin;
        Stage = Math.Max(Stage, stage);
        if (stage > record)
            TimeToRecord ??= Duration;
        foreach (var mark in Marks)
            if (stage >= mark)
                marks.TryAdd(mark, Duration);
    }
}
