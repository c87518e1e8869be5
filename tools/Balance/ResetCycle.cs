namespace Brindlefog.Balance;

/// <summary>
/// The time from one reset to the next. All times are seconds of play on the main road alone, otherwise a long evening in the arena would
/// make a cycle look slow.
/// </summary>
/// <param name="record">The furthest stage of all earlier cycles.</param>
/// <param name="goldBoost">Percent more gold than in the first cycle.</param>
public sealed class ResetCycle(double begin, int record, float goldBoost)
{
    /// <summary>Stages by which the cycles can be compared, because the record is a different one each time.</summary>
    public static readonly int[] Marks = [50, 100, 150, 200, 250];

    readonly Dictionary<int, double> timesToMarks = [];

    public float GoldBoost => goldBoost;

    /// <summary>The furthest stage.</summary>
    public int Stage { get; private set; } = 1;

    public double Duration { get; private set; }

    /// <summary>Null if the player hasn't got further than in earlier cycles.</summary>
    public double? TimeToRecord { get; private set; }

    /// <summary>Null if the player hasn't reached this one of the <see cref="Marks"/>.</summary>
    public double? TimeTo(int mark) => timesToMarks.TryGetValue(mark, out var time) ? time : null;

    /// <summary>Call this whenever the player may have reached another stage.</summary>
    public void Note(int stage, double time)
    {
        Duration = time - begin;
        Stage = Math.Max(Stage, stage);
        if (stage > record)
            TimeToRecord ??= Duration;
        foreach (var mark in Marks)
            if (stage >= mark)
                timesToMarks.TryAdd(mark, Duration);
    }
}
