namespace Brindlefog.Tests;

public sealed class WheelPickerTests : IDisposable
{
    const float Step = 100;

    /// <summary>Ways to turn a roll that rests on the sixth of ten entries, and the first and last entry where it may stop.</summary>
    static readonly Dictionary<string, (Action<TestStage, WheelPicker> Turn, int First, int Last)> turns = new()
    {
        ["pulled a little"] = ((stage, roll) => Pull(stage, roll, 35), 5, 5),
        ["pulled to between two"] = ((stage, roll) => Pull(stage, roll, 149), 6, 7),
        ["pulled by two"] = ((stage, roll) => Pull(stage, roll, 210), 7, 7),
        ["pulled beyond the end"] = ((stage, roll) => Pull(stage, roll, 900), 9, 9),
        ["swung back"] = ((stage, roll) => Fling(stage, roll, -120), 0, 3),
        ["turned by the wheel"] = ((stage, roll) => stage.TurnWheel(roll, 2), 3, 3),
        ["turned by parts of a notch"] = ((stage, roll) => Array.ForEach<float>([-.3f, -.3f, -.3f, -.3f], steps => stage.TurnWheel(roll, steps)), 6, 6),
        ["pressed on the next but one"] = ((stage, roll) => stage.Click(roll.CanvasCenter - new Vector2(0, 2 * Step)), 7, 7),
        ["hidden in the middle of it"] = ((stage, roll) =>
        {
            stage.Drag(roll.CanvasCenter, roll.CanvasCenter + new Vector2(0, 140));
            roll.Active = false;
            stage.Step();
            roll.Active = true;
            stage.Release();
        }, 6, 6),
    };

    readonly TestStage stage = new();

    public static TheoryData<string> Turns => [.. turns.Keys];

    public void Dispose() => stage.Dispose();

    [Theory]
    [MemberData(nameof(Turns))]
    public void A_wheel_picker_always_stops_exactly_on_an_entry(string name)
    {
        var (turn, first, last) = turns[name];
        var roll = stage.Show(new WheelPicker(Step) { Size = new(300, 500), Entries = [.. Enumerable.Range(0, 10).Select(_ => new Node { Size = new(200, 80) })] });
        roll.At(40, 60);
        roll.Select(5, atOnce: true);
        var told = new List<int>();
        roll.Changed = () => told.Add(roll.Index);
        turn(stage, roll);
        // Reported at once, before the roll stops.
        Assert.Equal(roll.Index == 5 ? [] : [roll.Index], told);
        Assert.InRange(roll.Index, first, last);
        stage.Wait(4);
        Assert.Equal(0, roll.Entries[roll.Index].Position.Y);
        Assert.True(told.Count < 2);
    }

    /// <summary>Pauses before releasing, so that the roll doesn't swing on.</summary>
    static void Pull(TestStage stage, WheelPicker roll, float way)
    {
        stage.Drag(roll.CanvasCenter, roll.CanvasCenter + new Vector2(0, way));
        stage.Wait(.5);
        stage.Release();
    }

    static void Fling(TestStage stage, WheelPicker roll, float way)
    {
        stage.Drag(roll.CanvasCenter, roll.CanvasCenter + new Vector2(0, way));
        stage.Release();
    }
}
