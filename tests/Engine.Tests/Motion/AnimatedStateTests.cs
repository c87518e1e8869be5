/*
 * Tests animations that are tied to a node: a state that animates to each new value, and a trigger
 * that plays when fired. Both are added to a node on a test stage, whose Wait moves time on. The
 * cases centre on what happens while the node is inactive and when it becomes active again.
 */
namespace Engine.Tests;

public class AnimatedStateTests
{
    [Fact]
    public void A_state_set_while_the_node_is_inactive_is_applied_at_once_when_it_is_activated()
    {
        using var stage = new TestStage();
        var calls = new List<string>();
        var card = new Node();
        var reveal = new AnimatedState<bool>(isOpen => new Sequence()
            .Append(card.FadeTo(isOpen ? 1 : .5f, 1, Ease.Linear))
            .Call(() => calls.Add(isOpen ? "face" : "back")));
        card.Add(reveal);
        stage.Show(card);
        // Showing the card applies the initial value, false, at once, including the callback at
        // the end of its sequence.
        Assert.Equal((.5f, "back"), (card.Alpha, calls.Single()));

        reveal.Value = true;
        stage.Wait(.5);
        Assert.InRange(card.Alpha, .7f, .8f);
        reveal.Value = false;
        stage.Wait(1.1);
        // The change to false interrupts the opening halfway, so "face" is never recorded. The way
        // back takes its full second and adds the second "back".
        Assert.Equal(["back", "back"], calls);

        card.Active = false;
        reveal.Value = true;
        stage.Wait(1);
        Assert.Equal(.5f, card.Alpha);
        card.Active = true;
        Assert.Equal((1, "face"), (card.Alpha, calls[^1]));
    }

    [Fact]
    public void A_trigger_fired_on_an_inactive_node_plays_when_the_node_is_activated()
    {
        using var stage = new TestStage();
        var wheel = new Node();
        var spins = 0;
        var spin = new AnimationTrigger(() => wheel.RotateTo(90, .1).Then(() => spins++));
        wheel.Add(spin);
        // Fired before the wheel is on the stage, so the spin has to wait until it is shown.
        spin.Fire();
        stage.Show(wheel);
        stage.Wait(.2);
        spin.Fire();
        stage.Wait(.2);
        wheel.Active = false;
        // Activating again must not repeat a spin that has already been played, so the count stays
        // at 2.
        wheel.Active = true;
        stage.Wait(.2);
        Assert.Equal(2, spins);
    }

    [Fact]
    public void A_triggered_animation_is_completed_when_its_node_is_deactivated()
    {
        using var stage = new TestStage();
        var hammer = new Node();
        var strike = new AnimationTrigger(() => new Sequence(hammer).Append(hammer.FadeTo(1, .1)).Wait(.2).Call(() => hammer.Alpha = 0));
        hammer.Add(strike);
        stage.Show(hammer);
        strike.Fire();
        // The fade is over and the wait is running. Deactivation must still carry out the final
        // callback, or the hammer would stay visible.
        stage.Wait(.15);
        hammer.Active = false;
        hammer.Active = true;
        Assert.Equal(0, hammer.Alpha);
    }
}
