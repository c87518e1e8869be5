namespace Brindlefog.Balance;

/// <summary>
/// From one start over to the next. All times are seconds of play on the main road alone, so that a long evening in the arena makes no
/// round look slow.
/// </summary>
/// <param name="begin">When it began.</param>
/// <param name="record">The furthest stage of all rounds before.</param>
/// <param name="goldBoost">So many percent more gold than in the first round.</param>
public sealed class Round(double begin, int record, float goldBoost)
{
    /// <summary>The same stages for all rounds: what is further away each time can't be compared.</summary>
    public static readonly int[] Marks = [50, 100, 150, 200, 250];

    readonly Dictionary<int, double> marks = [];

    public float GoldBoost => goldBoost;

    /// <summary>The furthest.</summary>
    public int Stage { get; private set; } = 1;

    public double Duration { get; private set; }

    /// <summary>Until the player was further than ever, or nothing if that never came.</summary>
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
