/*
 * Tests a figure as a game uses it: animations are played, queued and layered on tracks, time is
 * moved on with Update, and the result is read from slot positions or from pixels. The folder
 * supplies a small figure, Tom, whose files some tests replace before they create him. Step moves
 * time on in frame-sized pieces, while Inspect and ColorAt draw the figure on a fresh surface with
 * its origin in the middle. Negative Y is up, so a lifted part has a smaller Y.
 */
namespace Engine.Tests;

public sealed class FigureTests : IDisposable
{
    readonly FigureFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Parts_inherit_position_and_rotation_from_their_parent_but_not_its_scale()
    {
        var tom = folder.Tom();
        Assert.Equal(new Vector2(10, -20), tom.GetSlotPosition("arm"));

        // Pose takes effect without an Update, so the positions can be read straight away.
        tom.Pose("turn"); // the body lies on its back, twice as long
        Assert.Equal(20, tom.GetSlotPosition("arm").X, .001f);
        Assert.Equal(0, tom.GetSlotPosition("arm").Y, .001f);
        Assert.Equal(SKColors.Lime, ColorAt(tom, 20, 5)); // the arm hangs down, in its own length

        // Mirroring changes the sign of X, for the positions of slots as well as for the drawn
        // pixels.
        tom.Mirrored = true;
        Assert.Equal(-20, tom.GetSlotPosition("arm").X, .001f);
        Assert.Equal(SKColors.Lime, ColorAt(tom, -20, 5));
    }

    [Fact]
    public void Completed_is_raised_once_for_an_animation_and_after_each_pass_of_a_loop()
    {
        var tom = folder.Tom();
        var ends = new List<string>();
        tom.Completed += ends.Add;

        tom.Play("wave", seconds: 2); // stretched to twice its own duration
        Step(tom, 1.9f);
        Assert.Empty(ends);
        // By now 4.9 seconds have passed, more than twice the stretched duration. An animation
        // that doesn't loop still reports one end, and it stays the current animation afterwards.
        Step(tom, 3);
        Assert.Equal(["wave"], ends);
        Assert.Equal("wave", tom.GetAnimation()?.Name);

        tom.Play("hop");
        // One pass of 'hop' takes about half a second, so 1.2 seconds contain two complete passes
        // and part of a third.
        Step(tom, 1.2f);
        Assert.Equal(["wave", "hop", "hop"], ends);

        // An unknown name is refused with false and leaves the current animation running.
        Assert.False(tom.Play("fly"));
        Assert.Equal("hop", tom.GetAnimation()?.Name);
    }

    [Fact]
    public void A_queued_animation_starts_when_the_current_pass_has_ended()
    {
        var tom = folder.Tom();
        tom.Play("hop");
        // 'hop' would loop forever, but a waiting entry ends it after the current pass. It still
        // plays at 0.4 seconds and has given way to 'wave' at 0.6. 'wave' lasts one second, so at
        // 1.6 seconds the queued stop has been reached as well.
        tom.Queue("wave");
        tom.QueueStop();
        Step(tom, .4f);
        Assert.Equal("hop", tom.GetAnimation()?.Name);
        Step(tom, .2f);
        Assert.Equal("wave", tom.GetAnimation()?.Name);
        Step(tom, 1);
        Assert.Null(tom.GetAnimation());
        Assert.False(NeedsRedraw(tom));
    }

    [Fact]
    public void A_higher_track_overrides_only_the_slots_that_it_animates()
    {
        var tom = folder.Tom();
        tom.Play("hop");
        tom.Play("turn", track: 1);
        tom.Play("wave", track: 2);
        Step(tom, .25f);
        // Track 1 beats track 0 here, while 'wave' on track 2 leaves the arm's position alone
        // because it doesn't animate what determines it.
        Assert.Equal(0, tom.GetSlotPosition("arm").Y, .001f); // turned, and no longer in the air
        tom.Stop(1);
        // An update of zero seconds applies the stop without moving time on. The height of -28
        // shows that 'hop' kept running beneath 'turn'.
        tom.Update(0);
        Assert.Equal(-28, tom.GetSlotPosition("arm").Y, .001f);
    }

    [Fact]
    public void After_a_full_turn_a_part_blends_into_the_next_animation_without_turning_back()
    {
        folder.Write("builds.json", """
            {"stick": {"draw_order": ["arm"], "parts": {
               "body": {"parent": "ground", "pivot": [0, 0], "rest": [0, 0, 0]},
               "arm": {"parent": "body", "pivot": [0, 0], "rest": [0, 0, 0]},
               "hand": {"parent": "arm", "pivot": [10, 0], "rest": [0, 0, 0]}},
             "animations": {
               "swing": {"length": 1, "loop": false, "keys": {"arm": [[0, 0, 0, 0, 1, 1], [1, 360, 0, 0, 1, 1]]}},
               "stand": {"length": 1, "loop": true, "keys": {"arm": [[0, 0, 0, 0, 1, 1]]}}}}}
            """);
        var tom = folder.Tom();
        tom.BlendTime = .2f;
        tom.Play("swing");
        // 'swing' ends after one second and holds its last key, an angle of 360 degrees.
        Step(tom, 1.5f);
        tom.Play("stand");
        Step(tom, .1f);
        // Halfway through the blend, 360 must count as the same direction as 0. Blending the plain
        // numbers would give 180 degrees and put the hand at X = -10 instead of 10.
        Assert.Equal(10, tom.GetSlotPosition("hand").X, .01f);
    }

    [Fact]
    public void The_eyes_look_at_the_same_point_while_one_animation_blends_into_the_next()
    {
        folder.Write("builds.json", """
            {"stick": {"draw_order": ["body", "arm", "eyes"], "parts": {
               "body": {"parent": "ground", "pivot": [0, 0], "rest": [0, 0, 0]},
               "arm": {"parent": "body", "pivot": [0, 0], "rest": [0, 0, 0]},
               "eyes": {"parent": "body", "pivot": [0, 0], "rest": [0, 0, 0]}},
             "animations": {"stand": {"length": 1, "loop": true, "keys": {}}}}}
            """);
        var tom = folder.Tom();
        tom.BlendTime = .2f;
        tom.Gaze = new(4, 0);
        tom.Play("stand");
        Step(tom, .5f);
        // Playing the same animation again starts a new blend, of which a quarter has passed after
        // 0.05 of 0.2 seconds.
        tom.Play("stand");
        Step(tom, .05f);
        // The gaze must not be part of the pose that is blended out. If it were, three quarters of
        // the old 4 would be added to the new 4, giving 7.
        Assert.Equal(4, tom.GetSlotPosition("eyes").X, .01f);
    }

    [Fact]
    public void FillColor_and_Tint_change_the_colours_of_a_figure()
    {
        var tom = folder.Tom();
        tom.FillColor = SKColors.Blue;
        tom.FillAmount = 1;
        Assert.Equal(SKColors.Blue, ColorAt(tom, 0, -10));

        tom.FillAmount = 0;
        tom.Tint = SKColors.White.WithAlpha(128);
        // The tint's alpha of 128 carries over to an opaque part; the range allows for rounding.
        Assert.InRange(ColorAt(tom, 0, -10).Alpha, 126, 130);
    }

    [Fact]
    public void A_dissolving_figure_loses_pixels_until_nothing_is_left()
    {
        // The square is 500 units wide, and a scale of 0.2 makes it 100, just enough to fill the
        // surface.
        folder.Write("tom.svg", """<svg xmlns="http://www.w3.org/2000/svg"><defs><g id="tom_body"><rect x="-250" y="-250" width="500" height="500"/></g></defs></svg>""");
        folder.Write("folk.json", """{"tom": {"build": "stick", "parts": {"body": "tom_body"}, "steps": [{}, {"scale": 0.2}]}}""");
        var tom = folder.Tom();
        var covered = new[] { 0, .25f, .5f, .75f, 1 }.Select(amount =>
        {
            tom.DissolveAmount = amount;
            // Counts the mostly opaque pixels in a block of 80 by 80, with i % 80 as the column
            // and i / 80 as the row. An undissolved figure therefore gives 6400.
            return Inspect(tom, pixels => Enumerable.Range(0, 80 * 80).Count(i => pixels.GetPixelColor(10 + i % 80, i / 80).Alpha > 128));
        }).ToArray();
        Assert.Equal(6400, covered[0]);
        // The exact numbers depend on the dissolve pattern, so the test demands no more than a
        // steady decrease.
        Assert.True(covered[1] > covered[2] && covered[2] > covered[3] && covered[3] > 0, string.Join(' ', covered));
        Assert.Equal(0, covered[4]);
    }

    [Fact]
    public void Parts_can_be_replaced_while_an_animation_plays()
    {
        folder.Write("hat.svg", """<svg xmlns="http://www.w3.org/2000/svg"><defs><g id="blue"><rect x="-10" y="-10" width="20" height="20" fill="#0000ff"/></g></defs></svg>""");
        var tom = folder.Tom();
        tom.Play("wave");
        tom.Update(.5f);
        Assert.Equal(SKColors.Red, ColorAt(tom, 0, -10));
        tom.SetPart("body", "blue");
        // No time passes here, but the new part hasn't been drawn yet, so Update has to ask for a
        // redraw.
        Assert.True(tom.Update(0));
        Assert.Equal(SKColors.Blue, ColorAt(tom, 0, -10));
        tom.SetPart("body", null);
        Assert.Equal(0, ColorAt(tom, 0, -10).Alpha);
        Assert.Equal("wave", tom.GetAnimation()?.Name);
    }

    [Fact]
    public void Evolving_keeps_the_animation_playing_but_another_skeleton_stops_it()
    {
        folder.Write("folk.json", """
            {"tom": {"build": "stick", "parts": {"body": "tom_body"}, "steps": [{"parts": {"body": "tom_arm"}}, {}]}, "lump": {"build": "unknown"}}
            """);
        var library = folder.Open();
        var tom = new Figure(library.Find("tom", 0)) { BlendTime = 0 };
        tom.Play("hop");
        // Both looks use the build 'stick', so the animation goes on. The empty step 1 has the
        // base part 'tom_body', which is why the body is red.
        tom.ChangeLook(library.Find("tom", 1));
        Assert.Equal(SKColors.Red, ColorAt(tom, 0, -10));
        Assert.Equal("hop", tom.GetAnimation()?.Name);

        // A new library without builds gives 'lump' a skeleton that doesn't know 'hop'. The
        // running animation has nothing left to move and must end.
        folder.Write("builds.json", "{}");
        tom.ChangeLook(folder.Open().Find("lump", 1));
        Assert.Null(tom.GetAnimation());
        Assert.False(tom.Play("hop"));
        // Drawing it still works.
        ColorAt(tom, 0, -10);
    }

    [Fact]
    public void Updating_and_drawing_a_figure_allocates_nothing()
    {
        var tom = folder.Tom();
        // Half-applied fill and dissolve make sure that drawing with these effects is measured
        // too.
        tom.FillAmount = .5f;
        tom.DissolveAmount = .5f;
        tom.Play("hop");
        using var surface = SKSurface.Create(new SKImageInfo(100, 100))!;
        var canvas = surface.Canvas;
        Assert.Equal(0, Allocations.Measure(() =>
        {
            // These 100 frames last 1.6 seconds, so the loop also restarts several times while
            // allocations are counted.
            for (var i = 0; i < 100; i++)
            {
                tom.Update(.016f);
                tom.Draw(canvas);
            }
        }));
    }

    [Fact]
    public void A_still_figure_stands_on_the_lower_edge_of_its_box()
    {
        using var surface = SKSurface.Create(new SKImageInfo(100, 100))!;
        new StillFigure(folder.Open().Find("tom", 1)).Draw(surface.Canvas, new SKRect(20, 20, 80, 90));
        using var pixels = surface.PeekPixels();
        // The box ends at Y = 90: there is colour three pixels above that edge and none three
        // pixels below it. X = 15 lies left of the box.
        Assert.Equal(SKColors.Red, pixels.GetPixelColor(30, 87));
        Assert.Equal(0, pixels.GetPixelColor(30, 93).Alpha);
        Assert.Equal(0, pixels.GetPixelColor(15, 87).Alpha);
    }

    static void Step(Figure figure, float seconds)
    {
        // Splits the time into updates of at most 0.05 seconds, for example 0.12 into 0.05, 0.05
        // and 0.02. The small limit stops the loop from adding another update for a rounding
        // remainder.
        for (var remaining = seconds; remaining > .0001f; remaining -= .05f)
            figure.Update(MathF.Min(remaining, .05f));
    }

    static bool NeedsRedraw(Figure figure)
    {
        // Update also reports changes that haven't been drawn yet.
        ColorAt(figure, 0, 0);
        // This also moves the figure on by a tenth of a second.
        return figure.Update(.1f);
    }

    /// <summary>
    /// Coordinates are relative to the figure's origin and must lie between -50 and 49 to hit the
    /// surface.
    /// </summary>
    static SKColor ColorAt(Figure figure, int x, int y) => Inspect(figure, pixels => pixels.GetPixelColor(50 + x, 50 + y));

    static T Inspect<T>(Figure figure, Func<SKPixmap, T> read)
    {
        using var surface = SKSurface.Create(new SKImageInfo(100, 100))!;
        surface.Canvas.Translate(50, 50);
        figure.Draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        // The pixels are released on return, so the callback has to take out what it needs and
        // must not return the pixmap itself.
        return read(pixels);
    }
}
