/*
 * Tests a text input as a player uses it: clicking, typing, keys, selection, the clipboard and
 * composed text. One input of 400 x 80 at the centre of the canvas is shared by the steps of a
 * test, and its callbacks write to the events list, so that the order of notifications can be
 * compared. What the platform is told, such as the position of the caret, is read from the stage's
 * window, where TextInput is null while nothing is being edited.
 */
namespace Engine.Tests;

public class TextInputTests : IDisposable
{
    readonly TestStage stage = new();
    readonly List<string> events = [];
    readonly TextInput input;

    public TextInputTests() => input = stage.Show(new TextInput
    {
        Size = new(400, 80),
        Changed = text => events.Add(text),
        EditEnded = text => events.Add($"ended {text}"),
    });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Enter_confirms_the_text_and_ends_editing()
    {
        // Typed before the input has the focus, this text must not show up in the events.
        stage.Type("lost");
        stage.Click(input);
        Assert.NotNull(stage.Window.TextInput);
        stage.Type("мельница");
        stage.PressKey(Key.Enter);
        Assert.Equal(["мельница", "ended мельница"], events);
        Assert.Null(stage.Window.TextInput);
        Assert.Null(stage.Stage.Keyboard.Focus);
        events.Clear();
        input.SetWithoutNotify("quiet");
        // Setting the text this way changes it without calling Changed.
        Assert.Equal(("quiet", 0), (input.Text, events.Count));
    }

    [Fact]
    public void After_submitting_players_can_continue_typing_unless_a_popup_covers_the_input()
    {
        Node? popup = null;
        input.Submitted = text =>
        {
            events.Add($"submitted {text}");
            // The popup covers the canvas and blocks the pointer, so the input must not take the
            // next text or the second Enter. A second submission would show up in the events.
            popup = stage.Show(new Node { Size = new(1920, 1080), BlocksPointer = true });
        };
        stage.Click(input);
        stage.Type("fog");
        stage.PressKey(Key.Enter);
        stage.Type("unseen");
        stage.PressKey(Key.Enter);
        popup!.Destroy();
        stage.Step();
        // There is no click before this: once the popup is gone, the input has the focus again and
        // continues after "fog".
        stage.Type("gy");
        Assert.Equal(["fog", "submitted fog", "ended fog", "foggy"], events);
    }

    [Fact]
    public void Words_do_not_jump_to_the_next_line_while_typing()
    {
        (input.IsMultiline, input.Size) = (true, new(400, 160));
        stage.Click(input);
        stage.Type("everybody");
        // Where the caret stands after the word when it begins a line. At the end of the longer
        // sentence the word is on a later line, and an equal position proves that it starts at the
        // beginning of that line.
        var end = stage.Window.TextInput!.Value.Position.X;
        input.Text = "";
        stage.Type("A long table for everybody");
        Assert.Equal(end, stage.Window.TextInput!.Value.Position.X);
    }

    [Theory]
    [InlineData("Brindle", "!", false)]
    [InlineData("", "fog", false)]
    [InlineData("", "", true)]
    public void Escape_restores_the_old_text_and_leaves_the_screen_only_if_the_input_is_empty(string previous, string typed, bool leavesScreen)
    {
        input.Text = previous;
        stage.Click(input);
        stage.Type(typed);
        stage.SendInput(new KeyDown(Key.Escape));
        Assert.Equal(previous, input.Text);
        Assert.False(input.IsFocused);
        // Holding the key sends repeats after the input has lost the focus. Neither they nor the
        // release may count as a new wish to leave the screen.
        stage.SendInput(new KeyDown(Key.Escape, IsRepeat: true));
        stage.Window.Queue(new KeyUp(Key.Escape));
        stage.Step();
        Assert.Equal(leavesScreen, stage.Stage.Keyboard.BackWasReleased);
    }

    [Fact]
    public void Text_can_be_selected_with_the_pointer_copied_and_pasted()
    {
        input.Text = "fog and mill";
        stage.Press(input.CanvasPosition);
        stage.Release();
        // The input begins at x = 760, and this press at 785 lands on the first word and selects
        // it.
        stage.SendInput(new PointerDown(stage.Stage.ToWindow(stage.Stage.Pointer.Position - new Vector2(175, 0)), PointerButton.Left, 2));
        stage.Release();
        stage.PressKey(Key.C, KeyModifiers.Shortcut);
        Assert.Equal("fog", stage.Window.ClipboardText);
        // End drops the selection and puts the caret behind the text, so that pasting appends
        // instead of replacing "fog".
        stage.PressKey(Key.End);
        stage.PressKey(Key.V, KeyModifiers.Shortcut);
        Assert.Equal("fog and millfog", input.Text);

        var left = input.CanvasPosition - new Vector2(190, 0);
        // From 190 left of the centre to 200 right of it, the drag selects the whole text, which
        // the next letter replaces.
        stage.Drag(left, left + new Vector2(390, 0));
        stage.Release();
        stage.Type("x");
        Assert.Equal("x", input.Text);
    }

    [Fact]
    public void A_long_text_scrolls_with_the_caret_and_the_input_method_gets_the_position_of_the_caret()
    {
        stage.Click(input);
        stage.Type(new string('m', 60));
        var (caret, size) = stage.Window.TextInput!.Value;
        // The text is far wider than the input, whose right edge is at 1160, so the caret stays
        // just inside that edge.
        Assert.InRange(caret.X, 960 + 150, 960 + 185);
        Assert.InRange(caret.Y, 500, 540);
        Assert.True(size.Y > 20);
        stage.SendInput(new TextComposed("にほ", 2, 0));
        // Composed text is a preview and does not belong to Text until it is confirmed.
        Assert.Equal(60, input.Text.Length);
        stage.PressKey(Key.Home);
        // An empty composition ends the preview, after which Home brings the caret to the left
        // edge at 760.
        stage.SendInput(new TextComposed("", 0, 0));
        stage.PressKey(Key.Home);
        Assert.InRange(stage.Window.TextInput!.Value.Position.X, 760, 790);
    }

    [Fact]
    public void A_text_that_is_set_after_a_long_one_is_visible_even_without_the_focus()
    {
        input.Placeholder = "Say hello";
        var expected = GetPixels();
        stage.Click(input);
        stage.Type(new string('m', 60));
        stage.Click(new Vector2(100, 100));
        // The long text had scrolled the input. Without a reset of that scrolling, the placeholder
        // would be drawn out of place and the pixels would differ.
        input.SetWithoutNotify("");
        Assert.Equal(expected, GetPixels());

        byte[] GetPixels()
        {
            using var picture = stage.TakeScreenshot();
            using var pixels = picture.PeekPixels();
            // The span points into the picture's memory, which is released at the end of this
            // method, so the pixels are copied.
            return pixels.GetPixelSpan().ToArray();
        }
    }

    [Fact]
    public void An_idle_input_is_redrawn_only_when_its_caret_blinks()
    {
        stage.Click(input);
        stage.Step(30);
        var shown = stage.Window.ShownFrames;
        stage.Wait(2);
        // About four frames in two seconds fit a caret that changes twice a second.
        Assert.InRange(stage.Window.ShownFrames - shown, 3, 5);
    }
}
