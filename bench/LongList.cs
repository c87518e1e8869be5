/*
 * Checks that the time to scroll a recycled list hardly depends on its number of rows. Measure
 * alternates between both lengths on one stage, while Scroll builds a list, times its frames and
 * removes it again.
 */
using System.Diagnostics;

namespace Brindlefog.Bench;

sealed class LongList : IBenchmark
{
    public string Text => "time to scroll through 100,000 rows, as a multiple of the time with 100";

    public double Limit => 1.2;

    public double Measure()
    {
        // In a small window, drawing takes hardly any time. Other programs can only slow down a round, so the fastest one of each length
        // counts.
        using var stage = new TestStage(192, 108);
        var (few, many) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < 8; round++)
        {
            few = Math.Min(few, Scroll(stage, 100));
            many = Math.Min(many, Scroll(stage, 100_000));
        }
        return many / few;
    }

    static double Scroll(TestStage stage, int length)
    {
        var names = Enumerable.Range(1, length).Select(number => $"Player {number}").ToArray();
        var list = stage.Show(new DynamicScrollList<Row, string>(() => new()) { Size = new(800, 900) });
        list.Setup(new ListDataProvider<string>(names), length / 2);
        // These frames create the first rows before the clock starts.
        stage.Step(20);
        var start = Stopwatch.GetTimestamp();
        for (var frame = 0; frame < 2000; frame++)
        {
            // The direction changes every 50 frames. With rows 100 high, that is 2500 units or 25
            // rows down, then the same way back, 20 times in all.
            list.Offset += new Vector2(0, frame / 50 % 2 == 0 ? 50 : -50);
            stage.Step();
        }
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        // The old list must be gone before the next round, or its cost would be added there.
        list.Destroy();
        stage.Step();
        return seconds;
    }

    sealed class Row : Label, IDynamicScrollListEntry<string>
    {
        public Row() => Height = 100;

        public void Setup(string item) => Text = item;
    }
}
