/*
 * Tests tweens and sequences on a node that the constructor places on a test stage. Callbacks add
 * names to a shared list; Wait moves time on in fixed steps, and Expect compares the list and
 * empties it. Tweens created from the node start by themselves, whereas a sequence runs after
 * Start. The cases cover timing, stopping and completing, loops, real time, punches, awaiting,
 * allocations and easing curves.
 */
namespace Engine.Tests;

public class AnimationTests : IDisposable
{
    readonly TestStage stage = new();
    readonly Node node;
    readonly List<string> calls = [];

    public AnimationTests() => node = stage.Show(new Node { Size = new(10, 10) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_delayed_tween_starts_from_the_current_value_and_slows_down()
    {
        var tween = node.MoveTo(new(100, 0), 1).After(.5).Then(() => calls.Add("there"));
        // Set after the tween was created but before its delay is over: the tween must read its
        // start value when it begins to move.
        node.Position = new(0, 40);
        Wait(.5);
        Assert.Equal(new(0, 40), node.Position);
        Wait(.5);
        // Halfway through, the slowing curve has covered 1 - 0.5 * 0.5 = 75% of the way: X is 75,
        // and Y has gone from 40 to 10.
        Assert.Equal(75, node.Position.X, .01f);
        Assert.Equal(10, node.Position.Y, .01f);
        Assert.True(node.IsAnimating());
        Wait(.5);
        Assert.Equal(new(100, 0), node.Position);
        Assert.False(tween.IsRunning || node.IsAnimating());
        Expect("there");
    }

    [Fact]
    public void Appended_joined_inserted_and_prepended_steps_run_at_the_right_time()
    {
        // Prepending shifts the other steps by one second, and the delay adds another. Counted
        // from Start, the ends are: first 2, a 3, d 3.5, b and call 4, c and end 6. "start" is
        // called at 1, when the delay is over.
        var sequence = new Sequence { Delay = 1 }
            .Append(Step("a", 1))
            .Join(Step("b", 2))
            .Call(() => calls.Add("call"))
            .Wait(1)
            .Append(Step("c", 1))
            .Insert(.5, Step("d", 1))
            .Prepend(Step("first", 1))
            .Call(0, () => calls.Add("start"))
            .Then(() => calls.Add("end"));
        // Nothing may happen before Start, however long it takes.
        Wait(5);
        Expect();

        sequence.Start();
        Wait(1);
        Expect("start");
        Wait(1);
        Expect("first");
        Wait(1);
        Expect("a");
        Wait(1);
        Expect("d", "b", "call");
        Wait(1);
        Expect();
        Wait(1);
        Expect("c", "end");
        Assert.False(sequence.IsRunning);
    }

    [Theory]
    [InlineData("stopped")]
    [InlineData("its node is destroyed")]
    [InlineData("stopped by a callback")]
    public void A_stopped_sequence_runs_none_of_its_later_callbacks(string reason)
    {
        // Declared separately because the callback below uses the variable while the sequence is
        // still being built.
        Sequence sequence = null!;
        sequence = new Sequence(node)
            .Append(node.MoveTo(new(100, 0), 1, Ease.Linear))
            .Call(.5, () =>
            {
                calls.Add("half");
                if (reason == "stopped by a callback")
                    sequence.Stop();
            })
            .Call(.5, () => calls.Add("too late"))
            .Then(() => calls.Add("end"));
        sequence.Start();
        // The callback case must get past 0.5 seconds, while the other two stop before any
        // callback is due.
        Wait(reason == "stopped by a callback" ? .6 : .4);
        var stopPosition = node.Position;
        if (reason == "stopped")
            node.StopAnimations();
        else if (reason == "its node is destroyed")
            node.Destroy();
        Wait(2);
        Assert.Equal(stopPosition, node.Position);
        Assert.False(sequence.IsRunning);
        Assert.Equal(reason == "stopped by a callback" ? ["half"] : [], calls);
    }

    [Fact]
    public void Completing_animations_applies_their_final_values_and_runs_their_callbacks()
    {
        new Sequence()
            .Append(node.MoveTo(new(100, 0), 1))
            .Call(() => calls.Add("between"))
            .Append(node.ScaleTo(2, 1))
            .Then(() => calls.Add("end"))
            .Start();
        node.FadeTo(.5f, 9).Loop();
        Wait(.1);
        node.CompleteAnimations();
        Expect("between", "end");
        // Scaling hadn't begun after 0.1 seconds, yet its final value is applied. The endless fade
        // also jumps to its end value instead of preventing completion.
        Assert.Equal((new Vector2(100, 0), new Vector2(2), .5f), (node.Position, node.Scale, node.Alpha));
        Assert.False(node.IsAnimating());
    }

    [Fact]
    public void An_endless_animation_is_still_endless_when_it_restarts_after_its_completion()
    {
        var tween = node.MoveXTo(100, 1).Loop();
        // Ends the current run without using up the loop setting, which must still apply after the
        // next Start.
        tween.Complete();
        Assert.False(tween.IsRunning);
        tween.Start();
        Wait(5);
        Assert.True(tween.IsRunning);
    }

    [Fact]
    public void A_looping_sequence_restarts_from_its_initial_values()
    {
        new Sequence().Append(node.MoveXTo(100, 1, Ease.Linear)).Wait(1).Loop(3).Then(() => calls.Add("end")).Start();
        // A pass takes two seconds, so this is 0.25 seconds into the third. X = 25 shows that the
        // move began at 0 again; from 100 it wouldn't have moved.
        Wait(4.25);
        Assert.Equal(25, node.Position.X, .01f);
        Expect();
        Wait(1.75);
        Expect("end");
    }

    [Fact]
    public void Animations_in_real_time_continue_while_game_time_is_stopped()
    {
        stage.Loop.TimeScale = 0;
        node.MoveXTo(100, 1);
        node.FadeTo(0, 1).InRealTime();
        Wait(2);
        // The move is stuck at its start because game time stands still, but it still counts as
        // running.
        Assert.Equal((0, 0), (node.Position.X, node.Alpha));
        Assert.True(node.IsAnimating());
    }

    [Fact]
    public void Rotations_take_the_shorter_direction()
    {
        node.Rotation = 350;
        node.RotateTo(20, 1, Ease.Linear);
        Wait(.5);
        // The short way from 350 to 20 is 30 degrees forward, through 365. At the end the rotation
        // is 20 rather than 380.
        Assert.Equal(365, node.Rotation, .01f);
        Wait(.5);
        Assert.Equal(20, node.Rotation);
    }

    /// <summary>Happens when a player clicks again and again.</summary>
    [Fact]
    public void A_punch_always_returns_to_the_original_scale_and_rotation()
    {
        node.PunchScale(.2f, .4);
        node.PunchRotation(10, .5, vibrato: 10);
        Wait(.2);
        Assert.Equal(1.2f, GetVisible().Size, .001f);
        var rotations = new List<float>();
        for (var i = 0; i < 12; i++)
        {
            // 12 steps of 0.025 seconds bring the total to 0.5, when the longer of the two punches
            // ends.
            Wait(1 / 40d);
            rotations.Add(GetVisible().Rotation);
        }
        Assert.True(rotations.Max() > 2 && rotations.Min() < -2);
        Assert.Equal((1, 0), GetVisible());

        for (var i = 0; i < 5; i++)
        {
            node.PunchScale(.2f, .4);
            node.PunchRotation(10, .5);
            Wait(.13);
            // A new punch starts before the last one, of 0.4 seconds, is over. The upper limit
            // shows that punches don't add up.
            Assert.InRange(GetVisible().Size, 1.01f, 1.21f);
        }
        Wait(.5);
        Assert.Equal((1, 0), GetVisible());

        node.PunchScale(.2f, .4);
        Wait(.2);
        node.StopAnimations();
        Assert.Equal((1, 0), GetVisible());

        (float Size, float Rotation) GetVisible()
        {
            // Takes size and angle from the matrix used for drawing: the length of its first row
            // is the scale, and the direction of that row is the rotation in degrees.
            var matrix = node.ToCanvas;
            return (new Vector2(matrix.M11, matrix.M12).Length(), MathF.Atan2(matrix.M12, matrix.M11) * 180 / MathF.PI);
        }
    }

    [Fact]
    public void Code_that_awaits_a_stopped_animation_does_not_continue()
    {
        Play().Forget();
        Wait(.5);
        Expect("moved");
        node.StopAnimations();
        Wait(1);
        // A stopped animation never finishes its Completion, so the method stays at the second
        // await.
        Expect();

        async Task Play()
        {
            await node.MoveXTo(10, .1).Completion;
            calls.Add("moved");
            await node.MoveXTo(0, 1).Completion;
            calls.Add("moved back");
        }
    }

    [Fact]
    public void Running_animations_allocate_nothing()
    {
        for (var i = 0; i < 100; i++)
            new Sequence().Append(node.MoveTo(new(i, 0), .1)).Append(node.ScaleTo(2, .1)).Loop().Start();
        // Lets the sequences get going first, so that costs of starting them aren't measured.
        stage.Step(20);
        Assert.Equal(0, Allocations.Measure(() =>
        {
            // 0.2 seconds are one whole pass, so the change to the second step and the restart of
            // the loop are included.
            for (var i = 0; i < 20; i++)
                stage.Loop.Advance(.01);
        }));
    }

    public static TheoryData<string, Easing> Easings => new()
    {
        { "linear", Ease.Linear }, { "sine", Ease.InOutSine }, { "quad", Ease.OutQuad }, { "cubic", Ease.InCubic }, { "quint", Ease.InQuint },
        { "expo", Ease.OutExpo }, { "back", Ease.InBack }, { "elastic", Ease.OutElastic }, { "bounce", Ease.OutBounce }, { "in out bounce", Ease.InOutBounce },
    };

    [Theory]
    [MemberData(nameof(Easings))]
    public void An_easing_goes_from_start_to_end_without_a_jump(string name, Easing easing)
    {
        // The tolerance is for curves that don't quite reach their ends; an exponential one
        // typically misses by about 0.001.
        Assert.Equal(0, easing(0), .002f);
        Assert.Equal(1, easing(1), .002f);
        for (var t = 0f; t < 1; t += .001f)
            Assert.True(Math.Abs(easing(t + .001f) - easing(t)) < .03f, $"{name} jumps at {t}");
    }

    /// <summary>
    /// A tween that changes nothing and serves as a span of time, recording its name when it ends.
    /// </summary>
    Tween<float> Step(string name, double seconds) => Tween.To(() => 0, _ => { }, 1f, seconds).Then(() => calls.Add(name));

    void Wait(double seconds)
    {
        // Rounds to whole steps of 0.025 seconds: 0.13 becomes 5 steps, or 0.125 seconds.
        for (var steps = (int)Math.Round(seconds * 1000 / 25); steps > 0; steps--)
            stage.Step(1, .025);
    }

    void Expect(params string[] expected)
    {
        Assert.Equal(expected, calls);
        // Clearing makes the next call check what has happened since this one; without arguments
        // it demands that nothing has.
        calls.Clear();
    }
}
