/*
 * Checks how a figure library copes with broken content and how it combines a figure's base entry
 * with its evolution steps. The tests write JSON or SVG files into a folder, open a library on it,
 * ask for a look by name and step, and examine the look itself or a figure made from it. Files
 * must be written before the library is opened on them. The folder belongs to the test instance,
 * which xUnit creates anew for every test case, so broken files don't reach other cases.
 */
namespace Engine.Tests;

public sealed class FigureLibraryTests : IDisposable
{
    readonly FigureFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("tom.svg", """<svg><g id="tom_body"><g id="tom_arm">""", "tom.svg")]
    [InlineData("tom.svg", """<svg xmlns="http://www.w3.org/2000/svg"/>""", "'tom_body'")]
    [InlineData("folk.json", """{"tom": {"build": "stick", "parts": {"body": "no_such_part"}}}""", "'no_such_part'")]
    [InlineData("folk.json", """{"tom": {"build": "stick", "parts": {"body": "tom_body", "tail": "tom_arm"}}}""", "folk.json: tom: the build stick has no slot 'tail'")]
    [InlineData("folk.json", """{"tom": {"build": "stick", "parts": {"body": "tom_body"}, "plays": {"wave": "fly"}}}""", "folk.json: tom: the build stick has no animation 'fly'")]
    [InlineData("folk.json", """{"tom": {"build": "giant", "parts": {}}}""", "folk.json: tom: there is no build 'giant'")]
    [InlineData("folk.json", """{"tom": {"build": 5}}""", "folk.json")]
    [InlineData("folk.json", """{"tom": {"build": null}}""", "folk.json")]
    [InlineData("folk.json", "{", "folk.json")]
    [InlineData("builds.json", "{", "builds.json")]
    [InlineData("builds.json", """{"stick": {"parts": {"body": {"parent": "cloud", "pivot": [0, 0], "rest": [0, 0, 0]}}, "draw_order": [], "animations": {}}}""", "builds.json: the build 'stick' is left out: these parts are not connected to 'ground' through their parents: 'body' (parent 'cloud')")]
    [InlineData("builds.json", """{"stick": {"parts": {}, "draw_order": ["nose"], "animations": {}}}""", "'nose'")]
    [InlineData("builds.json", """{"stick": {"parts": {"body": {"parent": "ground", "pivot": [0], "rest": [0, 0, 0]}}, "draw_order": [], "animations": {}}}""", "the pivot of 'body'")]
    [InlineData("builds.json", """{"stick": null}""", "builds.json: the build 'stick'")]
    [InlineData("builds.json", """{"stick": {"parts": {"body": null}, "draw_order": [], "animations": {}}}""", "'body' must not be null")]
    [InlineData("builds.json", """{"stick": {"parts": {}, "draw_order": [], "animations": {"wave": null}}}""", "'wave' must not be null")]
    [InlineData("builds.json", """{"stick": {"parts": {}, "draw_order": [], "animations": {"wave": {"length": 1, "loop": false, "keys": {"arm": null}}}}}""", "'arm' must not be null")]
    [InlineData("builds.json", """{"stick": {"parts": {"arm": {"parent": "ground", "pivot": [0, 0], "rest": [0, 0, 0]}}, "draw_order": [], "animations": {"wave": {"length": 1, "loop": false, "keys": {"arm": [null]}}}}}""", "a keyframe of 'wave' must not be null")]
    [InlineData("folk.json", """{"tom": null}""", "folk.json: tom")]
    [InlineData("folk.json", """{"tom": {"build": "stick", "parts": {"body": "tom_body"}, "plays": {"wave": null}}}""", "folk.json: tom: the build stick has no animation ''")]
    public void Broken_content_is_logged_once_and_the_figure_is_still_visible(string file, string text, string expectedMessage)
    {
        // Replaces one file and leaves the rest of the folder as it was, so the expected message
        // can be traced to this text.
        folder.Write(file, text);
        // The recorder has to exist before the library is opened, or messages logged during
        // loading would be missed.
        using var log = new LogRecorder();
        using var surface = SKSurface.Create(new SKImageInfo(100, 100))!;
        // Moves the figure's origin to the middle of the surface, because parts extend to negative
        // coordinates, which would otherwise be cut off.
        surface.Canvas.Translate(50, 50);
        var figure = new Figure(folder.Open().Find("tom", 1));
        figure.Play("wave");
        figure.Update(.1f);
        figure.Draw(surface.Canvas);
        // The second draw is there for the log check below: a message repeated in every frame
        // would appear twice.
        figure.Draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        Assert.Contains(pixels.GetPixelSpan<uint>().ToArray(), pixel => pixel != 0);
        Assert.Single(log.Lines, line => line.Text.Contains(expectedMessage));
    }

    [Fact]
    public void An_evolution_step_changes_only_the_properties_that_it_defines()
    {
        folder.Write("folk.json", """
            {"tom": {"build": "stick", "rest": {"arm": [1, 0, 0]}, "parts": {"body": "tom_body", "arm": "tom_arm"},
              "steps": [{"scale": 0.5, "parts": {"arm": null}}, {}, {"rest": {"arm": [5, 0, 0]}, "parts": {"body": "tom_arm"}}]}}
            """);
        var library = folder.Open();
        // Steps build on the base entry, not on the step before. Step 0 halves the scale and
        // empties the arm, yet the empty step 1 has scale 1 and 'tom_arm' again. In step 0 the
        // null removes a part, while a slot that isn't mentioned keeps its base part.
        Assert.Equal([(0.5f, "tom_body", null), (1, "tom_body", "tom_arm"), (1, "tom_arm", "tom_arm")],
            Enumerable.Range(0, 3).Select(step => library.Find("tom", step)).Select(look => (look.Scale, look.PartIn("body"), look.PartIn("arm"))));
        // The first number of 'rest' shifts the arm, which is at X = 10 without it: 10 + 1 = 11
        // from the base entry in step 1, and 10 + 5 = 15 in step 2.
        Assert.Equal([11f, 15f], new[] { 1, 2 }.Select(step => new Figure(library.Find("tom", step)).GetSlotPosition("arm").X));
    }

    [Fact]
    public void A_replaced_animation_is_played_and_reported_under_the_original_name()
    {
        folder.Write("folk.json", """
            {"tom": {"build": "stick", "parts": {"body": "tom_body"}, "plays": {"wave": "hop"}, "steps": [{"plays": {"wave": "turn"}}]}}
            """);
        var library = folder.Open();
        // Step 0 replaces 'wave' with 'turn', which brings the arm to height 0. Step 1 is past the
        // end of the list and gets the base entry's 'hop', which has lifted the arm from -20 to
        // -28 after a quarter of a second.
        foreach (var (step, height) in new[] { (0, 0f), (1, -28f) })
        {
            // Without blending, the pose after the first update is purely that of the animation.
            var figure = new Figure(library.Find("tom", step)) { BlendTime = 0 };
            var ended = "";
            // Names are joined together, so a second report would give "wavewave" and fail too.
            figure.Completed += name => ended += name;
            figure.Play("wave", loops: false);
            figure.Update(.25f);
            Assert.Equal(height, figure.GetSlotPosition("arm").Y, .01f);
            figure.Update(1);
            Assert.Equal("wave", ended);
        }
    }
}
