/*
 * Checks that the controls of each gallery entry can be pressed in a narrow and in a wide window.
 * FindFaults shows a scene on a test stage, resizes the window, gives moving controls time to
 * settle and collects what ControlCheck reports, together with logged errors. A second theory runs
 * the same method on small scenes with known faults, which shows that the check itself detects
 * them and raises no false alarms.
 */
using Gallery;

namespace Brindlefog.Tests;

public class GalleryTests
{
    /// <summary>Seconds in which moving controls must have reached their final positions.</summary>
    const double MaxSettleTime = 3;

    /// <summary>
    /// Must stay above samples: static fields are initialized in the order of the text, and samples
    /// calls InEachWindow, which reads this array.
    /// </summary>
    static readonly (string Name, int Width, int Height)[] windows = [("4:3", 480, 360), ("21:9", 840, 360)];

    /// <summary>Scenes, and the faults to be found in each window.</summary>
    static readonly Dictionary<string, (Func<Node> Create, string[] Faults)> samples = new()
    {
        ["too wide"] = (() => new Row(20) { PinnedTo = Anchors.Fill, Children = [Button("Left", 760), Button("Right", 760)] },
            ["4:3: TextButton \"Right\" in Row leaves the window, 100 units on the right"]),
        ["half covered"] = (() => Screen(Button("Below", 400), Button("Above", 400, x: 150)),
            InEachWindow("TextButton \"Below\" in Node is covered by TextButton \"Above\" in Node")),
        ["a corner covered"] = (() => Screen(Button("Below", 400), Button("Above", 400, x: 350)), []),
        ["behind an invisible node"] = (() => Screen(Button("Play", 400), InvisibleNode()),
            InEachWindow("TextButton \"Play\" in Node is covered by InvisibleNode in Node")),
        ["below a popup"] = (() => Screen(Button("Play", 400), new ModalOverlay(), Button("Yes", 300)), []),
        ["scrolled away"] = (() => Screen(List(Button("First", 300), new Node { Size = new(9, 2000) }, Button("Last", 300))), []),
        ["too wide for its list"] = (() => Screen(List(Button("Wide", 800))),
            InEachWindow("TextButton \"Wide\" in Column is cut off by its ScrollArea, 100 units on the left")),
        ["still moving"] = (() => Screen(MoveLate(Button("Late", 300, x: -3000))), []),
    };

    public static TheoryData<string> Entries => [.. Entry.FindAll().Select(entry => entry.Name)];

    public static TheoryData<string> Samples => [.. samples.Keys];

    [Theory]
    [MemberData(nameof(Entries))]
    public void All_controls_in_the_gallery_can_be_pressed_in_narrow_and_wide_windows(string name)
    {
        // The theory passes only the name, so the entry is looked up again. Single fails if two
        // entries share a name.
        var entry = Entry.FindAll().Single(entry => entry.Name == name);
        var faults = FindFaults(entry.Create, entry.Use);
        Assert.True(faults.Count == 0, string.Join(Environment.NewLine, faults.Select(fault => $"{name}, {fault}")));
    }

    /// <summary>
    /// The samples also mark where covering begins: of two buttons 400 wide, an offset of 150
    /// leaves 250 shared and is a fault, while 350 leaves 50 shared and is none.
    /// </summary>
    [Theory]
    [MemberData(nameof(Samples))]
    public void Controls_that_cannot_be_pressed_are_detected(string name) =>
        Assert.Equal(samples[name].Faults, FindFaults(samples[name].Create));

    /// <summary>Shows a scene in each window and lists the controls that can't be pressed there.</summary>
    static List<string> FindFaults(Func<Node> create, Action<TestStage, Node>? use = null)
    {
        var faults = new List<string>();
        using var log = new LogRecorder();
        using var stage = new TestStage(windows[0].Width, windows[0].Height) { DrawsFrames = false };
        var node = stage.Show(create());
        use?.Invoke(stage, node);
        foreach (var (name, width, height) in windows)
        {
            stage.Window.Resize(width, height);
            stage.Wait(1);
            var deadline = stage.Loop.RealTime + MaxSettleTime;
            var windowFaults = ControlCheck.FindFaults(stage.Stage);
            // Only the last result is kept, so a fault that vanishes in time isn't reported, and a
            // scene without faults doesn't wait. The sample that moves after 1.5 seconds fails the
            // first check, made after 1 second, and passes a later one.
            while (windowFaults.Count > 0 && stage.Loop.RealTime < deadline)
            {
                stage.Wait(.25);
                windowFaults = ControlCheck.FindFaults(stage.Stage);
            }
            faults.AddRange(windowFaults.Select(fault => $"{name}: {fault}"));
            // Drawing may log errors, too.
            stage.DrawsFrames = true;
            stage.TakeScreenshot().Dispose();
            stage.DrawsFrames = false;
        }
        // Logged errors are added once, after both windows, and therefore carry no window name.
        faults.AddRange(log.Lines.Where(line => line.Level >= LogLevel.Error).Select(line => line.Text));
        return faults;
    }

    static string[] InEachWindow(string fault) => [.. windows.Select(window => $"{window.Name}: {fault}")];

    static Node Screen(params Node[] children) => new() { PinnedTo = Anchors.Fill, Children = children };

    static TextButton Button(string text, float width, float x = 0) => new(ButtonColor.Green) { Text = text, Width = width, Position = new(x, 0) };

    static ScrollArea List(params Node[] children) => new() { Size = new(600, 500), Content = new Column { Children = children } };

    static Node InvisibleNode()
    {
        var node = new Node { Name = "InvisibleNode", PinnedTo = Anchors.Fill };
        // The handler does nothing, but it makes the node take clicks, so that it covers the
        // button below without being seen.
        node.Pointer.Click = static _ => { };
        return node;
    }

    static Node MoveLate(Node node)
    {
        node.After(1.5, () => node.Position = default);
        return node;
    }
}
