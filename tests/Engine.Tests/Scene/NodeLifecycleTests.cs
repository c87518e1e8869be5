/*
 * Pins down when the engine calls a node's lifecycle methods and when it cancels code started for
 * a node. Recorder nodes append a line to the shared list steps for each call, and routines and
 * handlers write to the same list, so its order is the order of events. TestStage runs frames on
 * demand through Step, Wait and the input helpers. Expect compares the whole list and empties it,
 * so each check covers what happened since the previous one.
 */
namespace Engine.Tests;

public class NodeLifecycleTests
{
    readonly List<string> steps = [];

    [Fact]
    public void A_frame_handles_input_then_updates_and_then_draws()
    {
        using var stage = new TestStage();
        Recorder inner;
        var outer = new Recorder("outer", steps) { Children = [inner = new Recorder("inner", steps)], Size = new(100, 100) };
        stage.Show(outer);
        outer.Pointer.Click += _ => steps.Add("click");
        steps.Clear();

        // Runs up to its first await at once and then waits for a frame. It must start before the
        // press, whose steps are cleared, so that the frame of the release shows a full round.
        Routine().Forget();
        stage.Press(outer);
        steps.Clear();
        stage.Release();
        Assert.Equal(
            ["click", "next frame", "outer updates", "inner updates", "outer late", "inner late", "end of frame", "outer draws", "inner draws"], steps);

        async Task Routine()
        {
            while (true)
            {
                await stage.Loop.NextFrame(inner.Lifetime);
                steps.Add("next frame");
                // Requests a drawing between the updates and the drawing of the same frame;
                // without a change the nodes need not be drawn.
                inner.Invalidate();
                await stage.Loop.EndOfFrame(inner.Lifetime);
                steps.Add("end of frame");
            }
        }
    }

    [Fact]
    public void Lifecycle_methods_are_called_in_order_from_creation_to_destruction()
    {
        using var stage = new TestStage();
        var node = new Recorder("a", steps, draws: false) { Children = [new Recorder("b", steps, draws: false)] };
        // Constructing nodes and linking them calls nothing; OnCreated waits until the tree is
        // attached to a stage.
        Assert.Empty(steps);

        stage.Root.Add(node);
        Expect("a created", "b created", "a active", "b active");
        stage.Step();
        // The first update comes right before the node's own update, so a has finished updating
        // before b begins. Late updates start after both.
        Expect("a first", "a updates", "b first", "b updates", "a late", "b late");
        // Setting Active takes effect inside the assignment, without a frame, and reaches the
        // child after its parent.
        node.Active = false;
        Expect("a inactive", "b inactive");
        stage.Step();
        Expect();
        node.Active = true;
        Expect("a active", "b active");
        stage.Step();
        // OnFirstUpdate is not repeated after reactivation.
        Expect("a updates", "b updates", "a late", "b late");

        // Destroy works in two stages. Deactivation and the loss of Exists happen at once, for
        // children too; OnDestroyed follows in the next frame, children before parents.
        node.Destroy();
        Assert.False(node.Exists());
        Assert.False(node.Children[0].Exists());
        Expect("a inactive", "b inactive");
        stage.Step();
        Expect("b destroyed", "a destroyed");
        Assert.DoesNotContain(node, stage.Root.Children);
        Assert.Throws<InvalidOperationException>(() => stage.Root.Add(node));
        Assert.Throws<InvalidOperationException>(() => node.Add(new Node()));
    }

    [Fact]
    public void Started_code_is_cancelled_when_a_node_is_deactivated_and_Lifetime_when_it_is_destroyed()
    {
        using var stage = new TestStage();
        var node = stage.Show(new Node());
        node.Start(async active =>
        {
            steps.Add("routine begins");
            await stage.Loop.Delay(.01, active);
            steps.Add("routine goes on");
        });
        // No frame has run yet: Start executes the routine directly up to its first await.
        Expect("routine begins");
        node.Active = false;
        // Reactivation gives the old routine no new life. Its token stays cancelled, so a wait far
        // longer than the delay of .01 records nothing.
        node.Active = true;
        stage.Wait(1);
        Expect();

        // This wait hangs on Lifetime, which outlasts deactivation, so it completes while the node
        // is inactive. The second one is cut off by Destroy.
        WaitForNode().Forget();
        node.Active = false;
        stage.Wait(.1);
        Expect("node waited");
        WaitForNode().Forget();
        node.Destroy();
        stage.Wait(.1);
        Expect();

        async Task WaitForNode()
        {
            await stage.Loop.Delay(.01, node.Lifetime);
            steps.Add("node waited");
        }
    }

    [Fact]
    public void A_node_is_destroyed_once_even_if_Destroy_is_called_several_times()
    {
        using var stage = new TestStage();
        // Destroys the node again from within its own deactivation, so the repeated call also
        // arrives while the first is still running.
        var node = stage.Show(new Recorder("a", steps, draws: false) { Deactivated = self => self.Destroy() });
        var child = new Recorder("b", steps, draws: false);
        node.Add(child);
        steps.Clear();
        child.Destroy();
        node.Destroy();
        node.Destroy();
        stage.Step();
        Expect("b inactive", "a inactive", "b destroyed", "a destroyed");
    }

    [Fact]
    public void Each_node_is_updated_once_per_frame_even_if_siblings_are_reordered()
    {
        using var stage = new TestStage();
        var parent = new Node();
        // Reordering during the update is the hard case. If a moves to the end of [a, b, c], the
        // list becomes [b, c, a], and a plain index would go on with c and skip b.
        foreach (var name in (string[])["a", "b", "c"])
            parent.Add(new Recorder(name, steps, draws: false) { Updated = self => self.MoveToFront() });
        stage.Show(parent);
        steps.Clear();
        stage.Step();
        // Sorted because the order among siblings does not matter here; a skipped or repeated
        // update still shows.
        Assert.Equal(["a updates", "b updates", "c updates"], steps.Where(step => step.EndsWith("updates")).Order());
    }

    [Fact]
    public void An_exception_in_one_node_does_not_stop_the_others()
    {
        using var stage = new TestStage { KeepsFailures = true };
        stage.Show(new Recorder("broken", steps) { Updated = _ => throw new InvalidOperationException("broken on purpose") });
        var other = stage.Show(new Recorder("other", steps));
        steps.Clear();
        stage.Step();
        Assert.Contains("other updates", steps);
        Assert.Equal("broken on purpose", stage.Failures[^1].Message);
        Assert.True(other.IsActiveInTree);
    }

    [Fact]
    public void Resumed_and_Stalled_are_raised_once_with_the_length_of_the_gap()
    {
        using var stage = new TestStage();
        var gaps = new List<double>();
        stage.Loop.Resumed += gaps.Add;
        var time = stage.Loop.Time;
        stage.Step(1, 3600);
        Assert.Equal([3600], gaps);
        // Resumed receives the full 3600 seconds, while the loop's clock advances by MaxDeltaTime
        // only, so animations and delays do not jump an hour ahead.
        Assert.Equal(time + MainLoop.MaxDeltaTime, stage.Loop.Time, 6);

        var delays = new List<double>();
        stage.Loop.Stalled += delays.Add;
        // With wasAwake the same kind of gap counts as a stall: Stalled gets the 7 seconds and the
        // number of Resumed calls stays 1.
        stage.Stage.RunFrame([], 7, wasAwake: true);
        Assert.Equal((1, 7), (gaps.Count, delays.Single()));

        var recorder = stage.Show(new Recorder("a", steps));
        stage.SendInput(new WindowMinimised());
        steps.Clear();
        stage.Step(10);
        // While minimised the stage neither updates nor draws. Restoring raises Resumed a second
        // time and draws the node again although nothing in it changed.
        Assert.Empty(steps);
        stage.SendInput(new WindowRestored());
        Assert.Equal(2, gaps.Count);
        Assert.True(recorder.IsActiveInTree);
        Assert.Contains("a draws", steps);
    }

    void Expect(params string[] expected)
    {
        Assert.Equal(expected, steps);
        steps.Clear();
    }

    /// <summary>
    /// Tests that are not about drawing pass draws: false, so that their expected lists do not
    /// depend on when the stage redraws.
    /// </summary>
    sealed class Recorder(string name, List<string> steps, bool draws = true) : Node
    {
        public Action<Node>? Updated { get; init; }

        public Action<Node>? Deactivated { get; init; }

        protected override void OnCreated() => steps.Add($"{name} created");

        protected override void OnActivated() => steps.Add($"{name} active");

        protected override void OnFirstUpdate() => steps.Add($"{name} first");

        protected override void OnUpdate()
        {
            steps.Add($"{name} updates");
            // Called after the step is recorded, so the list holds the update even if the callback
            // throws or changes the tree.
            Updated?.Invoke(this);
        }

        protected override void OnLateUpdate() => steps.Add($"{name} late");

        protected override void OnDeactivated()
        {
            steps.Add($"{name} inactive");
            Deactivated?.Invoke(this);
        }

        protected override void OnDestroyed() => steps.Add($"{name} destroyed");

        protected override void OnDraw(DrawContext context)
        {
            if (draws)
                steps.Add($"{name} draws");
        }
    }
}
