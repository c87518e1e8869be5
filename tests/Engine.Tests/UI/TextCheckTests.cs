/*
 * Runs TextCheck over small scenes and compares its messages with the expected ones. The scenes
 * are stored by name next to their faults, and the theory receives only the names, builds the
 * scene on a fresh stage and compares the whole list. Scenes with an empty list guard against
 * false alarms. Pressable, Backdrop and LateRow supply the nodes that cover texts or change them
 * during layout.
 */
namespace Engine.Tests;

public class TextCheckTests
{
    /// <summary>
    /// Without wrapping, a text that is too wide has to end in an ellipsis instead of growing in
    /// height.
    /// </summary>
    static readonly TextStyle withEllipsis = new() { Wrap = false, Ellipsis = true };

    /// <summary>Scenes, and the faults to be found in them.</summary>
    static readonly Dictionary<string, (Func<Node> Create, string[] Faults)> samples = new()
    {
        ["side by side"] = (() => new Row(10) { Children = [new Label("Left"), new Label("Right")] }, []),
        ["over each other"] = (() => new Node { Children = [new Label("Over"), new Label("Under") { Position = new(20, 5) }] },
            ["\"Over\" in Node and \"Under\" in Node overlap"]),
        ["cut"] = (() => new Label("A text that is too long", withEllipsis) { Size = new(90, 40) }, ["\"A text that is too long\" is cut off"]),
        ["too high"] = (() => new Label("Several words in a narrow place") { Size = new(150, 40) },
            ["\"Several words in a narrow place\" is 134 units higher than its node"]),
        ["below a popup"] = (() => new Node { Children = [new Label("Over"), new Label("Under"), Backdrop(), new Label("Question?")] }, []),
        ["broken"] = (() => new Label("Unpronounceable") { Size = new(150, 100) }, ["\"Unpronounceable\" breaks a word in two"]),
        ["broken at a hyphen and between Japanese characters"] = (() => new Label("well-known\n霧の谷の仲間と歩くよ") { Size = new(150, 400) }, []),
        ["off the window"] = (() => new Label("Gone on holiday") { Position = new(900, 0) }, ["\"Gone on holiday\" extends beyond the window"]),
        ["partly covered"] = (() => new Node { Children = [new Label("Look behind me"), Pressable(new Label())] },
            ["\"Look behind me\" in Node is partly covered by Plate"]),
        ["covered"] = (() => new Node { Children = [new Label("Me"), Pressable(new Label())] }, []),
        ["small"] = (() => new Node { LayoutScale = .5f, Children = [new Label("Read me", new() { Size = 38 })] },
            ["\"Read me\" in Node has a font size of only 19 units"]),
        ["activated by a layout"] = (() => new LateRow { Children = [new Label("Late", new() { Size = 12 }) { Active = false }] },
            ["\"Late\" in LateRow has a font size of only 12 units"]),
        ["on a button"] = (() => Pressable(new Label("Far too long")),
            ["\"Far too long\" in Plate is wider than its Plate"]),
    };

    /// <summary>
    /// Names are simple strings, which xUnit can list as separate cases; the functions that create
    /// the scenes could not be shown that way.
    /// </summary>
    public static TheoryData<string> Samples => [.. samples.Keys];

    [Theory]
    [MemberData(nameof(Samples))]
    public void Texts_that_are_cut_off_covered_broken_or_too_small_are_reported(string name)
    {
        // The check works on the arranged nodes, so no frames have to be drawn.
        using var stage = new TestStage { DrawsFrames = false };
        stage.Show(samples[name].Create());
        // The limit of 20 lies just above the "small" sample, where a font size of 38 at a layout
        // scale of .5 gives 19.
        Assert.Equal(samples[name].Faults, TextCheck.FindFaults(stage.Stage, minFontSize: 20));
    }

    /// <summary>
    /// Wraps a label in a clickable plate of 60 x 40, which acts as a button. It hides the short
    /// "Me" completely, which is no fault, but only part of "Look behind me", which is one.
    /// </summary>
    static Node Pressable(Label label)
    {
        var plate = new Node { Name = "Plate", Size = new(60, 40), Children = [label] };
        plate.Pointer.Click = static _ => { };
        return plate;
    }

    /// <summary>
    /// Covers the full window, so the texts placed before it are hidden entirely and only those
    /// after it count.
    /// </summary>
    static FullWindowNode Backdrop() => new() { BlocksPointer = true };

    /// <summary>Decides only when it is arranged what there is space for, as some screens do.</summary>
    sealed class LateRow : Row
    {
        protected override void Arrange(Vector2 space)
        {
            // The labels have to be active before the base class arranges the row, or they would
            // get no place in this pass. The search must include inactive labels for that.
            foreach (var label in FindDescendants<Label>())
                label.Active = true;
            base.Arrange(space);
        }
    }
}
