/*
 * Checks when a held ExtendedButton runs its callback: at once on the press, then again and again
 * at shrinking intervals until something ends the hold. The tests drive the pointer, the keys and
 * the passing of time through the stage, then look at the times that the callback stored in calls.
 * xUnit creates a new object for each test, so the stage, the button and the list are never
 * shared.
 */
namespace Brindlefog.Tests;

public sealed class ExtendedButtonTests : IDisposable
{
    readonly TestStage stage = new();
    readonly ExtendedButton button;
    readonly List<double> calls = [];
    bool canRepeat = true;

    public ExtendedButtonTests()
    {
        button = stage.Show(new ExtendedButton(ButtonColor.Green, "Upgrade") { IsHoldable = true });
        button.SetCallback(() =>
        {
            // Tests compare times relative to the first call. The returned value tells the button
            // whether it may repeat.
            calls.Add(stage.Loop.Time);
            return canRepeat;
        });
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_held_button_acts_at_once_and_repeats_ever_faster_until_it_is_released()
    {
        stage.Press(button);
        // The delays are .5, .2, .19 and .1805 seconds. The next one would end at about 1.242, so
        // holding for 1.2 gives exactly five calls.
        stage.Wait(1.2);
        stage.Release();
        stage.Wait(1);

        // Seconds. After the second repetition each delay is 5 % shorter.
        double[] expected = [0, .5, .7, .89, 1.0705];
        Assert.Equal(expected.Length, calls.Count);
        for (var i = 0; i < expected.Length; i++)
            Assert.InRange(calls[i] - calls[0], expected[i] - .001, expected[i] + .09);
    }

    [Theory]
    [InlineData("not holdable")]
    [InlineData("the action declines")]
    [InlineData("the window loses the pointer")]
    [InlineData("the pointer leaves it")]
    [InlineData("disabled")]
    [InlineData("deactivated")]
    public void A_held_button_does_not_repeat_when(string reason)
    {
        button.IsHoldable = reason != "not holdable";
        canRepeat = reason != "the action declines";
        stage.Press(button);
        if (reason == "the window loses the pointer")
            stage.SendInput(new PointerCanceled());
        if (reason == "the pointer leaves it")
        {
            // Leaving ends the repetition for good: coming back with the pointer still down must
            // not resume it.
            stage.MovePointer(new Vector2(5, 5));
            stage.MovePointer(button);
        }
        // Set after the press, so the first call has already happened and only the repetitions can
        // be suppressed.
        button.IsEnabled = reason != "disabled";
        button.Active = reason != "deactivated";
        stage.Wait(2);
        Assert.Single(calls);
    }

    [Fact]
    public void The_Enter_key_a_mouse_click_and_a_call_of_Click_act_once_each()
    {
        // Moves the focus to the button, without which Enter would not reach it.
        stage.PressKey(Key.Tab);
        stage.PressKey(Key.Enter);
        Assert.Single(calls);
        stage.Click(button);
        button.Click();
        Assert.Equal(3, calls.Count);
    }

    [Fact]
    public void A_disabled_button_does_nothing()
    {
        button.Interactable = false;
        stage.Press(button);
        button.Click();
        stage.Wait(1);
        Assert.Empty(calls);
    }
}
