/*
 * Checks single widgets and helper nodes on a simulated stage. Each test shows its node first,
 * because the helpers act on the node they are a child of, then moves time forward with Wait or
 * Step and reads the state that results. Time passes only through the stage, so the expected
 * values belong to fixed moments of an animation.
 */
namespace Brindlefog.Tests;

public sealed class WidgetTests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Holding_the_button_counts_up_in_growing_steps_until_it_is_released()
    {
        var steps = new List<float>();
        var button = stage.Show(new Node { Size = new(100), Children = [new AccelerateIncreaseButton(steps.Add)] });
        stage.Press(button);
        stage.Wait(2.5);
        // Each step is 1.1 times the one before: 1, 1.1, 1.21. Rounding removes the float error.
        Assert.Equal([1, 1.1f, 1.21f], steps.Select(step => MathF.Round(step, 3)));
        stage.Release();
        stage.Wait(2);
        stage.Press(button);
        // The fourth entry is 1 again, so a new press starts over. The total of 4 also shows that
        // nothing was counted in the two seconds after the release.
        Assert.Equal(1, steps[3]);
        Assert.Equal(4, steps.Count);
    }

    [Fact]
    public void A_highlighted_button_pulses_and_returns_to_its_size_afterwards()
    {
        var pulse = new ButtonScale();
        var button = stage.Show(new Node { Size = new(100), Children = [pulse] });
        stage.Wait(.8);
        Assert.Equal(1.15f, button.Scale.X, .02f);
        stage.Wait(1.6);
        Assert.Equal(1.15f, button.Scale.X, .02f);
        pulse.Active = false;
        stage.Wait(.5);
        // Compared without a tolerance: the button has to end at exactly its normal size.
        Assert.Equal(Vector2.One, button.Scale);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 2)]
    [InlineData(50, 50)]
    [InlineData(99, 98)]
    [InlineData(100, 100)]
    public void A_slider_looks_empty_only_at_its_minimum_and_full_only_at_its_maximum(float value, float shown)
    {
        var slider = stage.Show(new Bar { Max = 100, Children = [new ReadableSliderHelper()] });
        // The helper corrects the value as soon as it is set, with no frame in between: 1 becomes
        // 2 and 99 becomes 98, while both ends and the middle stay.
        slider.Value = value;
        Assert.Equal(shown, slider.Value, .001f);
    }

    [Fact]
    public void Nodes_for_developers_are_removed_from_other_builds()
    {
        var cheats = new Node { Children = [new DevBuildOnly()] };
        var screen = stage.Show(new Node { Children = [cheats, new Node()] });
        // The parent of the helper is inactive at once, but leaves the tree only with the next
        // frame.
        Assert.False(cheats.IsActiveInTree);
        stage.Step();
        Assert.Single(screen.Children);
    }

    [Fact]
    public void An_object_pool_creates_one_node_per_frame_and_reuses_returned_ones()
    {
        var created = 0;
        var pool = stage.Show(new ObjectPool<Node>(() => new() { Name = $"{++created}" }, initialPoolSize: 3));
        Assert.Equal(1, created);
        stage.Step(5);
        // Count covers the nodes handed out, not those created, so it is 0 while three wait in the
        // pool.
        Assert.Equal((3, 0), (created, pool.Count));

        var nodes = Enumerable.Range(0, 4).Select(_ => pool.GetPooledObject()).ToArray();
        // Three nodes come from the pool and the fourth is created on demand.
        Assert.Equal((4, 4), (created, pool.Count));
        pool.ReturnObjectToPool(nodes[1]);
        pool.ReturnObjectToPool(nodes[1]);
        pool.ReturnObjectToPool(new());
        Assert.Same(nodes[1], pool.GetPooledObject());
        // The double return was stored once and the foreign node was refused, so this call has to
        // create the fifth node.
        Assert.NotSame(nodes[1], pool.GetPooledObject());
        // Deactivating a node that was handed out returns it to the pool, just as
        // ReturnObjectToPool does.
        nodes[2].Active = false;
        Assert.Same(nodes[2], pool.GetPooledObject());
        pool.ResetObjectPool();
        Assert.Equal((5, 0), (created, pool.Count));
    }

    [Fact]
    public void A_text_is_revealed_paragraph_by_paragraph_without_changing_its_size()
    {
        var speech = stage.Show(new RevealText { Width = 400 });
        speech.SetText("Welcome to the valley.\n\nMind the fog.");
        var size = speech.Size;
        Assert.Equal(0, Opacity(10));
        stage.Wait(.5);
        Assert.InRange(Opacity(6), 1, 254);
        Assert.Equal(255, Opacity(0));

        stage.WaitUntil(() => !speech.IsRevealing, atMost: 2);
        // Index 21 is the full stop of the first paragraph and 24 the first letter of the second,
        // which waits for its own call.
        Assert.Equal((255, 0), (Opacity(21), Opacity(24)));
        speech.RevealNextParagraph();
        stage.Wait(.5);
        var opacity = Opacity(26);
        speech.SetText("");
        // An empty text stops the animation where it is: index 26 keeps the opacity it had
        // reached.
        Assert.Equal((false, 255, opacity), (speech.IsRevealing, Opacity(24), Opacity(26)));
        speech.ShowNextParagraphWithoutAnimation();
        Assert.True(speech.IsAllRevealed);
        Assert.Equal(size, speech.Size);

        speech.SetText("Boo!", animate: false);
        Assert.True(speech.IsAllRevealed);

        // Without a colour function the text is drawn unchanged, which counts as fully opaque.
        int Opacity(int index) => speech.CharacterColors?.Invoke(index, SKColors.Black).Alpha ?? 255;
    }

    sealed class Bar : Slider;
}
