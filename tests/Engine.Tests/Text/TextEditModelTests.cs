namespace Engine.Tests;

public class TextEditModelTests
{
    readonly Clipboard clipboard = new();
    readonly TextEditModel model;

    public TextEditModelTests() => model = new TextEditModel(clipboard);

    sealed class Clipboard : IClipboard
    {
        public string ClipboardText { get; set; } = "";
    }

    void Press(Key key, KeyModifiers modifiers = KeyModifiers.None, float width = 0) =>
        model.Press(new KeyDown(key, modifiers), TextLayout.Get(model.ShownText, new TextStyle { Markup = false }, width));

    /// <summary>The text with the caret as | and the other end of the selection as [.</summary>
    string State() => model.HasSelection
        ? model.Caret == model.SelectionEnd
            ? model.Text.Insert(model.Caret, "|").Insert(model.SelectionStart, "[")
            : model.Text.Insert(model.SelectionEnd, "[").Insert(model.Caret, "|")
        : model.Text.Insert(model.Caret, "|");

    [Theory]
    [InlineData(Key.Left, KeyModifiers.None, "two word|s")]
    [InlineData(Key.Left, KeyModifiers.Control, "two |words")]
    [InlineData(Key.Left, KeyModifiers.Control | KeyModifiers.Shift, "two |words[")]
    [InlineData(Key.Home, KeyModifiers.None, "|two words")]
    [InlineData(Key.Home, KeyModifiers.Shift, "|two words[")]
    [InlineData(Key.Backspace, KeyModifiers.None, "two word|")]
    [InlineData(Key.Backspace, KeyModifiers.Control, "two |")]
    [InlineData(Key.Delete, KeyModifiers.None, "two words|")]
    [InlineData(Key.A, KeyModifiers.Control | KeyModifiers.Shortcut, "[two words|")]
    [InlineData(Key.Z, KeyModifiers.Control | KeyModifiers.Shortcut, "|")]
    public void Keys_do_what_they_do_everywhere(Key key, KeyModifiers modifiers, string expected)
    {
        model.Type("two");
        model.Type(" words");
        model.Undo();
        model.Redo();
        Press(key, modifiers);
        if (key == Key.Z)
            Press(key, modifiers);
        Assert.Equal(expected, State());
    }

    [Theory]
    [InlineData("e\u0301")]
    [InlineData("👩‍👩‍👧")]
    [InlineData("𝔘")]
    public void What_a_reader_takes_for_one_character_is_one(string character)
    {
        model.CharacterLimit = 3;
        model.Type("a" + character + "b" + character);
        Assert.Equal("a" + character + "b", model.Text);
        Press(Key.Left);
        Press(Key.Backspace);
        Assert.Equal("a|b", State());
        model.PlaceCaret(1);
        model.Type(character);
        model.PlaceCaret(2);
        Assert.Equal(1, model.Caret);
    }

    [Fact]
    public void At_the_limit_a_mark_still_joins_its_letter_and_a_letter_replaces_the_selected()
    {
        model.CharacterLimit = 2;
        model.Type("ne");
        model.Type("\u0301");
        model.Type("x");
        Assert.Equal("ne\u0301", model.Text);
        model.SelectAll();
        model.Type("long");
        Assert.Equal("lo|", State());
    }

    [Fact]
    public void A_text_that_is_as_long_as_somebody_takes_it_loses_nothing_to_what_is_typed_into_it()
    {
        model.LengthLimit = 4;
        model.Type("👩‍👩‍👧");
        model.Type("a😀😀");
        Assert.Equal("a😀", model.Text);
        model.PlaceCaret(1);
        model.Type("😀");
        model.Type("bc");
        Assert.Equal("ab|😀", State());
    }

    [Fact]
    public void Cut_and_paste_move_text_and_keep_a_single_line_single()
    {
        model.Type("one two");
        model.SelectWordAt(1);
        model.Cut();
        Assert.Equal("| two", State());
        clipboard.ClipboardText += "\r\nnext\u0007";
        Press(Key.V, KeyModifiers.Control | KeyModifiers.Shortcut);
        Assert.Equal("one next| two", State());

        model.IsMultiline = true;
        model.SelectAll();
        model.Paste();
        Assert.Equal("one\nnext|", State());
    }

    [Fact]
    public void Enter_submits_then_ends_the_edit_once()
    {
        var told = new List<string>();
        model.Changed += text => told.Add("changed " + text);
        model.Submitted += text => told.Add("submitted " + text);
        model.EditEnded += text => told.Add("ended " + text);
        model.SetSilently("old");
        model.BeginEdit();
        model.SelectAll();
        model.Type("new");
        Press(Key.Enter);
        model.EndEdit();
        Assert.Equal(["changed new", "submitted new", "ended new"], told);

        told.Clear();
        model.BeginEdit();
        model.Type("er");
        Press(Key.Escape);
        Assert.Equal(["changed newer", "changed new", "ended new"], told);
    }

    [Fact]
    public void Cancelling_does_not_bring_back_what_was_cleared_during_the_edit()
    {
        model.SetSilently("sent");
        model.BeginEdit();
        model.SetSilently("");
        model.Type("next");
        Press(Key.Escape);
        Assert.Equal("", model.Text);
    }

    [Fact]
    public void An_input_method_writes_at_the_caret_and_changes_nothing_until_it_is_done()
    {
        model.Type("ab");
        Press(Key.Left);
        model.Compose(new TextComposed("にほ", 2, 0));
        Assert.Equal(("ab", "aにほb", 3), (model.Text, model.ShownText, model.ShownCaret));
        Press(Key.Backspace);
        Assert.Equal("ab", model.Text);
        model.Type("日本");
        Assert.Equal(("a日本|b", "a日本b"), (State(), model.ShownText));
    }

    [Fact]
    public void Up_and_down_keep_their_column()
    {
        model.IsMultiline = true;
        model.Type("iiii iiii");
        Press(Key.Enter);
        Press(Key.Enter);
        model.Type("iiii iiii");
        model.PlaceCaret(model.Text.Length - 2);
        Press(Key.Up);
        Assert.Equal(10, model.Caret);
        Press(Key.Up);
        Assert.Equal(7, model.Caret);
        Press(Key.End);
        Assert.Equal(9, model.Caret);
    }

    [Fact]
    public void Arrows_point_where_they_go_in_arabic_too()
    {
        model.Type("مرحبا");
        Press(Key.Right);
        Assert.Equal(4, model.Caret);
        Press(Key.Left);
        Assert.Equal(5, model.Caret);
    }
}
