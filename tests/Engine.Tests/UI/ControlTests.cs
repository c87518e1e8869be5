/*
 * Drives buttons, toggles and sliders with simulated pointer and key input and checks which
 * callbacks run, and in what order. Callbacks append a word to the shared events list, and Expect
 * compares the list with the expected words and then empties it. xUnit creates a new instance for
 * each test case, so the stage and the list start fresh and Dispose ends the stage. The nested
 * classes mostly just give the engine's controls a size, which positions and covers in the tests
 * depend on.
 */
namespace Engine.Tests;

public class ControlTests : IDisposable
{
    readonly TestStage stage = new();
    readonly List<string> events = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_button_is_clicked_only_if_it_is_enabled_and_the_pointer_is_released_over_it()
    {
        var button = stage.Show(new PlainButton { Clicked = () => events.Add("click") });
        stage.Press(button);
        Assert.True(button.IsPressed);
        // The pointer leaves the button while still held down, so the release that follows must
        // not click.
        stage.MovePointer(new Vector2(10, 10));
        Assert.False(button.IsPressed);
        stage.Release();
        Expect();

        stage.Click(button);
        Expect("click");
        button.IsEnabled = false;
        stage.Click(button);
        Expect();
    }

    [Fact]
    public void The_Tab_key_focuses_every_control_that_is_not_covered()
    {
        var a = stage.Show(new PlainButton { Clicked = () => events.Add("a") });
        var b = stage.Show(new PlainButton { Position = new(300, 0), Clicked = () => events.Add("b") });
        stage.PressKey(Key.Tab);
        Assert.True(a.IsFocused);
        stage.PressKey(Key.Tab);
        stage.PressKey(Key.Enter);
        Expect("b");
        // The focused button used up the key, so other code that asks for Enter in this frame
        // doesn't see it.
        Assert.False(stage.Stage.Keyboard.WasPressed(Key.Enter));

        // Reaches 125 to each side of the centre and so covers the first button, but not the
        // second, which spans 200 to 400. Tab has to skip the first and come back to the second.
        stage.Show(new Node { Size = new(250, 250), BlocksPointer = true, ZIndex = 3000 });
        stage.PressKey(Key.Tab);
        Assert.True(b.IsFocused && !a.IsFocused);

        // The backdrop of a popup also covers nodes outside the window.
        b.Position = new(3000, 0);
        // Clears the focus first; otherwise b would still have it from before and the check would
        // say nothing about this Tab.
        stage.Stage.Keyboard.SetFocus(null);
        stage.Show(new FullWindowNode { BlocksPointer = true, ZIndex = 3000 });
        stage.PressKey(Key.Tab);
        Assert.False(b.IsFocused);
    }

    [Fact]
    public void Enter_and_Space_click_the_default_button_unless_another_has_the_focus_or_it_is_covered()
    {
        stage.Show(new PlainButton { Clicked = () => events.Add("other") });
        stage.Show(new PlainButton { Position = new(300, 0), IsDefault = true, Clicked = () => events.Add("default") });
        stage.PressKey(Key.Enter);
        stage.PressKey(Key.Space);
        Expect("default", "default");
        stage.PressKey(Key.Tab);
        stage.PressKey(Key.Enter);
        Expect("other");

        // At 900 wide it reaches 450 to each side and covers both buttons, so neither the focused
        // nor the default one may react.
        stage.Show(new Node { Size = new(900, 250), BlocksPointer = true, ZIndex = 3000 });
        stage.PressKey(Key.Enter);
        Expect();
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Pressing_Enter_twice_quickly_continues_by_only_one_screen(bool hasButton, bool hasNextButton)
    {
        var next = Screen(hasNextButton, () => events.Add("continue"));
        (next.ZIndex, next.Active) = (1, false);
        stage.Show(Screen(hasButton, Open));
        stage.Show(next);
        stage.PressKey(Key.Enter);
        stage.Wait(.1);
        // This press comes 0.1 seconds after the screen changed and must neither open again nor
        // continue. After another 0.3 seconds presses count again, and two in a row are then two
        // separate ones.
        stage.PressKey(Key.Enter);
        Expect("open");
        stage.Wait(.3);
        stage.PressKey(Key.Enter);
        stage.PressKey(Key.Enter);
        Expect("continue", "continue");

        void Open()
        {
            events.Add("open");
            next.Active = true;
            stage.Stage.Pointer.IgnoreEarlierPresses(next);
        }

        static Node Screen(bool hasButton, Action onContinue) => hasButton
            ? new PlainButton { IsDefault = true, Clicked = onContinue }
            : new ScreenWithoutButton { Size = new(200, 80), BlocksPointer = true, Continued = onContinue };
    }

    [Fact]
    public void Exactly_one_toggle_of_a_group_is_on_and_Changed_is_called_only_for_changes()
    {
        var group = new ToggleGroup();
        PlainToggle Show(string name, float x) => stage.Show(
            new PlainToggle { Position = new(x, 0), Group = group, Changed = on => events.Add($"{name} {on}") });
        var (a, b) = (Show("a", 0), Show("b", 300));
        a.SetWithoutNotify(true);
        Expect();
        // Clicking the toggle that is already on neither switches it off nor reports anything.
        stage.Click(a);
        Expect();
        stage.Click(b);
        // The toggle that goes off reports before the one that goes on.
        Expect("a False", "b True");
        a.SetWithoutNotify(true);
        Assert.Same(a, group.Selected);
        Expect();
    }

    [Fact]
    public void A_slider_follows_the_pointer_in_steps_and_stays_within_its_range()
    {
        var slider = stage.Show(new PlainSlider { Max = 10, Step = 1, Changed = value => events.Add($"{value}") });
        var left = slider.CanvasPosition.X - 100;
        // The slider is 200 wide and left is its left edge, so 61 corresponds to 3.05 of 10 and
        // snaps to 3. The drag below passes 4.1, which gives 4, and ends far beyond the right
        // edge, which gives 10.
        stage.Press(new Vector2(left + 61, 540));
        Expect("3");
        stage.Drag(new(left + 61, 540), new(left + 82, 540), new(left + 900, 540));
        stage.Release();
        Assert.Equal("10", events[^1]);
        // No value may be reported twice, so movement within a step stays silent.
        Assert.Equal(events.Distinct(), events);
        events.Clear();
        // Values set from code are limited to the range as well, but don't call Changed.
        slider.SetWithoutNotify(25);
        Assert.Equal(10, slider.Value);
        slider.SetWithoutNotify(4);
        Expect();
        stage.PressKey(Key.Tab);
        stage.PressKey(Key.Left);
        Expect("3");
    }

    /// <summary>
    /// Compares the order too. Since the list is emptied, each call covers what happened after the
    /// previous one, and a call without arguments demands that nothing did.
    /// </summary>
    void Expect(params string[] expected)
    {
        Assert.Equal(expected, events);
        events.Clear();
    }

    sealed class PlainButton : Button
    {
        public PlainButton() => Size = new(200, 80);
    }

    sealed class ScreenWithoutButton : Node
    {
        public required Action Continued { get; init; }

        protected override void OnUpdate()
        {
            // Asks in every update, so each accepted press continues once.
            if (Stage!.Keyboard.ConsumeContinue(this))
                Continued();
        }
    }

    sealed class PlainToggle : Toggle
    {
        public PlainToggle() => Size = new(100, 60);
    }

    sealed class PlainSlider : Slider
    {
        public PlainSlider() => Size = new(200, 60);
    }
}
