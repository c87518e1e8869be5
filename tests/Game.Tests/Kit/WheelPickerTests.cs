/*
 * Checks that a wheel picker comes to rest exactly on an entry, however it is turned. The table of
 * turns gives each way a name, an action and the range of entries where the wheel may stop. Only
 * the names are passed to xUnit as test data, and the test looks up the rest by name.
 */
namespace Brindlefog.Tests;

public sealed class WheelPickerTests : IDisposable
{
    /// <summary>
    /// The distance between two entries, against which the drags in the table are measured. Pulling
    /// up by 210 is about two entries and leads from 5 to 7.
    /// </summary>
    const float Step = 100;

    /// <summary>Ways to turn a wheel that rests on entry 5 of 0 to 9, and the first and last entry where it may stop.</summary>
    static readonly Dictionary<string, (Action<TestStage, WheelPicker> Turn, int First, int Last)> turns = new()
    {
        ["pulled a little"] = ((stage, picker) => DragAndHold(stage, picker, 35), 5, 5),
        ["pulled to between two"] = ((stage, picker) => DragAndHold(stage, picker, 149), 6, 7),
        ["pulled by two"] = ((stage, picker) => DragAndHold(stage, picker, 210), 7, 7),
        ["pulled beyond the end"] = ((stage, picker) => DragAndHold(stage, picker, 900), 9, 9),
        ["swung back"] = ((stage, picker) => DragAndRelease(stage, picker, -120), 0, 3),
        ["turned by the wheel"] = ((stage, picker) => stage.TurnWheel(picker, 2), 3, 3),
        ["turned by parts of a notch"] =
            ((stage, picker) => Array.ForEach<float>([-.3f, -.3f, -.3f, -.3f], steps => stage.TurnWheel(picker, steps)), 6, 6),
        ["pressed on the next but one"] = ((stage, picker) => stage.Click(picker.CanvasCenter - new Vector2(0, 2 * Step)), 7, 7),
        ["hidden in the middle of it"] = ((stage, picker) =>
        {
            // Pulls the wheel 1.4 entries up and hides it while the pointer is still down. It has
            // to settle on 6, although the release comes only after it is shown again.
            stage.Drag(picker.CanvasCenter, picker.CanvasCenter + new Vector2(0, 140));
            picker.Active = false;
            stage.Step();
            picker.Active = true;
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
        var picker = stage.Show(new WheelPicker(Step)
        {
            Size = new(300, 500),
            Entries = [.. Enumerable.Range(0, 10).Select(_ => new Node { Size = new(200, 80) })],
        });
        picker.At(40, 60);
        // Selected without animation and before Changed is set, so the starting position isn't
        // recorded as a change.
        picker.Select(5, atOnce: true);
        var changes = new List<int>();
        picker.Changed = () => changes.Add(picker.Index);
        turn(stage, picker);
        // Reported at once, before the wheel stops.
        Assert.Equal(picker.Index == 5 ? [] : [picker.Index], changes);
        Assert.InRange(picker.Index, first, last);
        stage.Wait(4);
        // Compared without tolerance, since an entry that is only nearly centred counts as a
        // failure.
        Assert.Equal(0, picker.Entries[picker.Index].Position.Y);
        // Waiting must not add a second report: a turn from 5 to 7 reports 7 once, without 6 on
        // the way.
        Assert.True(changes.Count < 2);
    }

    /// <summary>Holds the pointer still before the release, so that the wheel doesn't coast.</summary>
    static void DragAndHold(TestStage stage, WheelPicker picker, float distance)
    {
        stage.Drag(picker.CanvasCenter, picker.CanvasCenter + new Vector2(0, distance));
        stage.Wait(.5);
        stage.Release();
    }

    static void DragAndRelease(TestStage stage, WheelPicker picker, float distance)
    {
        // Released while moving, so the wheel coasts. A pull of -120 alone would end near entry 4,
        // but the momentum has to carry it to 3 or further.
        stage.Drag(picker.CanvasCenter, picker.CanvasCenter + new Vector2(0, distance));
        stage.Release();
    }
}
