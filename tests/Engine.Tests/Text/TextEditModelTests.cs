/*
 * Drives TextEditModel as a text field would, with typed text, keys, the clipboard and an input
 * method, and checks text, caret and events. Press hands the model a layout of the text currently
 * shown, which it needs for moves that depend on lines or writing direction. State puts text,
 * caret and selection into one string for comparison. Positions are UTF-16 indexes, while
 * CharacterLimit counts what a reader sees as one character.
 */
namespace Engine.Tests;

public class TextEditModelTests
{
    /// <summary>
    /// Shared with the model, so a test can read what was cut and change what will be pasted.
    /// </summary>
    readonly Clipboard clipboard = new();
    readonly TextEditModel model;

    public TextEditModelTests() => model = new TextEditModel(clipboard);

    sealed class Clipboard : IClipboard
    {
        public string ClipboardText { get; set; } = "";
    }

    /// <summary>
    /// The layout is made anew for each key, because one from before the last change would no
    /// longer match the text.
    /// </summary>
    void Press(Key key, KeyModifiers modifiers = KeyModifiers.None, float width = 0) =>
        model.HandleKey(new KeyDown(key, modifiers), TextLayout.Get(model.ShownText, new TextStyle { Markup = false }, width));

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
    public void Keys_move_the_caret_select_delete_and_undo_as_usual(Key key, KeyModifiers modifiers, string expected)
    {
        model.Type("two");
        model.Type(" words");
        // Undo and Redo must restore both text and caret, as every case starts from "two words|".
        model.Undo();
        model.Redo();
        Press(key, modifiers);
        // The second press undoes "two" as well, which leaves no text.
        if (key == Key.Z)
            Press(key, modifiers);
        Assert.Equal(expected, State());
    }

    [Theory]
    [InlineData("e\u0301")]
    [InlineData("👩‍👩‍👧")]
    [InlineData("𝔘")]
    public void An_accented_letter_or_an_emoji_counts_as_one_character(string character)
    {
        model.CharacterLimit = 3;
        // The limit of 3 is used up by a, the character and b, so the last character is dropped as
        // a whole.
        model.Type("a" + character + "b" + character);
        Assert.Equal("a" + character + "b", model.Text);
        Press(Key.Left);
        Press(Key.Backspace);
        Assert.Equal("a|b", State());
        model.PlaceCaret(1);
        model.Type(character);
        // Index 2 is inside the character, which starts at 1 and has at least two UTF-16 units, so
        // the caret moves back to its start.
        model.PlaceCaret(2);
        Assert.Equal(1, model.Caret);
    }

    [Theory]
    [InlineData("❤️")]
    [InlineData("1️⃣")]
    [InlineData("❤️‍🔥")]
    public void A_word_never_begins_or_ends_inside_an_emoji(string emoji)
    {
        model.Type(emoji + " a");
        model.SelectWordAt(0);
        Assert.Equal(emoji, model.SelectedText);
        model.PlaceCaret(0);
        // Stops directly after the emoji, although it consists of several code points that taken
        // alone are not all letters.
        Press(Key.Right, KeyModifiers.Control);
        Assert.Equal(emoji + "| a", State());
        Press(Key.Backspace, KeyModifiers.Control);
        Assert.Equal("| a", State());
    }

    [Fact]
    public void At_the_character_limit_accents_can_be_added_and_selected_text_can_be_replaced()
    {
        model.CharacterLimit = 2;
        model.Type("ne");
        // The accent joins the e, so there are still two characters. The x would be a third and is
        // rejected.
        model.Type("\u0301");
        model.Type("x");
        Assert.Equal("ne\u0301", model.Text);
        model.SelectAll();
        // The selection is removed before the limit is applied, which leaves room for two letters.
        model.Type("long");
        Assert.Equal("lo|", State());
    }

    [Fact]
    public void Typing_beyond_the_length_limit_never_removes_existing_text()
    {
        model.LengthLimit = 4;
        // This emoji has 8 UTF-16 units and the limit is 4, so nothing is added, not even a part
        // of it.
        model.Type("👩‍👩‍👧");
        // 1 + 2 + 2 units are one too many, so the second emoji is left out.
        model.Type("a😀😀");
        Assert.Equal("a😀", model.Text);
        model.PlaceCaret(1);
        // One unit is free and the emoji needs two. Of "bc", the b still fits.
        model.Type("😀");
        model.Type("bc");
        Assert.Equal("ab|😀", State());
    }

    [Fact]
    public void Cut_text_can_be_pasted_and_line_breaks_are_kept_only_in_multiline_text()
    {
        model.Type("one two");
        model.SelectWordAt(1);
        model.Cut();
        Assert.Equal("| two", State());
        // Pasting into a single line turns the line break into a space and drops the control
        // character. In multiline text, \r\n becomes \n.
        clipboard.ClipboardText += "\r\nnext\u0007";
        Press(Key.V, KeyModifiers.Control | KeyModifiers.Shortcut);
        Assert.Equal("one next| two", State());

        model.IsMultiline = true;
        model.SelectAll();
        model.Paste();
        Assert.Equal("one\nnext|", State());
    }

    [Fact]
    public void Enter_raises_Submitted_and_then_EditEnded_once()
    {
        var events = new List<string>();
        model.Changed += text => events.Add("changed " + text);
        model.Submitted += text => events.Add("submitted " + text);
        model.EditEnded += text => events.Add("ended " + text);
        model.SetWithoutNotify("old");
        model.BeginEdit();
        model.SelectAll();
        model.Type("new");
        Press(Key.Enter);
        // Enter has already ended the edit, so this must not raise EditEnded again.
        model.EndEdit();
        Assert.Equal(["changed new", "submitted new", "ended new"], events);

        events.Clear();
        model.BeginEdit();
        model.Type("er");
        // Restores the text from BeginEdit, which raises Changed once more, and ends the edit
        // without Submitted.
        Press(Key.Escape);
        Assert.Equal(["changed newer", "changed new", "ended new"], events);
    }

    [Fact]
    public void Cancelling_does_not_bring_back_what_was_cleared_during_the_edit()
    {
        model.SetWithoutNotify("sent");
        model.BeginEdit();
        // Also replaces the text that Escape goes back to, so "sent" must not return.
        model.SetWithoutNotify("");
        model.Type("next");
        Press(Key.Escape);
        Assert.Equal("", model.Text);
    }

    [Fact]
    public void Text_of_an_input_method_is_shown_at_the_caret_but_added_only_when_confirmed()
    {
        model.Type("ab");
        Press(Key.Left);
        model.Compose(new TextComposed("にほ", 2, 0));
        // The caret is 2 into the composed text, which is inserted at 1, so it is shown at 3.
        Assert.Equal(("ab", "aにほb", 3), (model.Text, model.ShownText, model.ShownCaret));
        // While text is being composed, the key must not delete the a before it.
        Press(Key.Backspace);
        Assert.Equal("ab", model.Text);
        model.Type("日本");
        Assert.Equal(("a日本|b", "a日本b"), (State(), model.ShownText));
    }

    [Fact]
    public void The_Up_and_Down_keys_keep_the_column_of_the_caret()
    {
        model.IsMultiline = true;
        model.Type("iiii iiii");
        Press(Key.Enter);
        Press(Key.Enter);
        model.Type("iiii iiii");
        // The lines start at 0, 10 and 11, so the caret at 18 is in column 7. Up leads to the
        // empty line at 10, and the next Up returns to column 7 rather than staying in column 0.
        model.PlaceCaret(model.Text.Length - 2);
        Press(Key.Up);
        Assert.Equal(10, model.Caret);
        Press(Key.Up);
        Assert.Equal(7, model.Caret);
        Press(Key.End);
        Assert.Equal(9, model.Caret);
    }

    [Fact]
    public void After_an_undo_the_Up_key_starts_from_the_column_of_the_restored_caret()
    {
        model.IsMultiline = true;
        model.Type("iiii");
        Press(Key.Enter);
        model.Type("iiiiiiii");
        // Goes from column 8 to the end of the shorter first line. After the undo the caret is at
        // 5, in column 0, so the next Up must lead to 0. A column remembered from before would
        // lead to 4.
        Press(Key.Up);
        model.Undo();
        Assert.Equal(5, model.Caret);
        Press(Key.Up);
        Assert.Equal(0, model.Caret);
    }

    [Fact]
    public void In_Arabic_text_the_arrow_keys_move_the_caret_in_their_visual_direction()
    {
        model.Type("مرحبا");
        // The end of right-to-left text is at its left edge, so Right moves towards the beginning,
        // from 5 to 4.
        Press(Key.Right);
        Assert.Equal(4, model.Caret);
        Press(Key.Left);
        Assert.Equal(5, model.Caret);
    }
}
