using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// An editable text with its caret and selection. Positions count UTF-16 units and are never inside of what a reader sees as one
/// character.
/// </summary>
sealed partial class TextEditModel
{
    readonly IClipboard clipboard;
    readonly EditHistory history = new();
    string text = "";
    string textBeforeEdit = "";
    int anchor;
    int caret;

    /// <summary>The horizontal position where moving up or down began. Null after any other change.</summary>
    float? columnX;

    public TextEditModel(IClipboard clipboard) => this.clipboard = clipboard;

    /// <summary>Raised when the text changes, by the player or by setting <see cref="Text"/>.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised once after each edit: when Enter confirms it, when it is cancelled or when the field is left.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Raised when Enter confirms the text, before <see cref="EditEnded"/>.</summary>
    public event Action<string>? Submitted;

    public string Text
    {
        get => text;
        set
        {
            if (SetWithoutNotify(value))
                Changed?.Invoke(text);
        }
    }

    /// <summary>The maximum number of characters as a reader counts them, so that accents and emoji aren't cut. 0 for no limit.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>The maximum number of UTF-16 units, for receivers that count those: an emoji can have eleven. 0 for no limit.</summary>
    public int LengthLimit { get; set; }

    public bool IsMultiline { get; set; }

    public bool IsEditing { get; private set; }

    /// <summary>Whether there is no text, and cancelling wouldn't restore any.</summary>
    public bool IsBlank => (text, textBeforeEdit, Composition) == ("", "", "");

    /// <summary>The end of the selection that moves. The other end is the anchor.</summary>
    public int Caret => caret;

    public int SelectionStart => Math.Min(anchor, caret);

    public int SelectionEnd => Math.Max(anchor, caret);

    public bool HasSelection => anchor != caret;

    public string SelectedText => text[SelectionStart..SelectionEnd];

    /// <summary>The unfinished text of an input method. It is shown at the caret, but isn't part of <see cref="Text"/> yet.</summary>
    public string Composition { get; private set; } = "";

    /// <summary><see cref="Text"/> with the composition at the caret.</summary>
    public string ShownText => Composition.Length == 0 ? text : text.Insert(caret, Composition);

    public int ShownCaret => caret + compositionCaret;

    int compositionCaret;

    /// <returns>Whether the text has changed.</returns>
    public bool SetWithoutNotify(string value)
    {
        value = ApplyLimits(Clean(value));
        if (value == text)
            return false;
        // Cancelling restores the text that was set last, so that a sent chat line doesn't come back.
        text = textBeforeEdit = value;
        anchor = caret = text.Length;
        columnX = null;
        EndComposition();
        history.Clear();
        return true;
    }

    public void BeginEdit()
    {
        if (IsEditing)
            return;
        IsEditing = true;
        textBeforeEdit = text;
    }

    /// <summary>Ends the edit and keeps the text.</summary>
    public void EndEdit()
    {
        if (!IsEditing)
            return;
        IsEditing = false;
        EndComposition();
        anchor = caret;
        EditEnded?.Invoke(text);
    }

    /// <summary>Ends the edit and restores the previous text.</summary>
    public void CancelEdit()
    {
        if (!IsEditing)
            return;
        Text = textBeforeEdit;
        EndEdit();
    }

    public void Submit()
    {
        EndComposition();
        Submitted?.Invoke(text);
        EndEdit();
    }

    /// <summary>Replaces the selection with what was typed, as far as the limits allow.</summary>
    public void Type(string typed)
    {
        EndComposition();
        Insert(typed, typing: true);
    }

    public void Compose(TextComposed composed)
    {
        if (composed.Text.Length > 0 && HasSelection)
            Replace(SelectionStart, SelectionEnd, "", typing: false);
        Composition = Clean(composed.Text);
        compositionCaret = Math.Clamp(composed.Caret, 0, Composition.Length);
    }

    /// <summary>Deletes the selection. If there is none, deletes from the caret to the target of the move.</summary>
    public void Delete(CaretMove move)
    {
        if (HasSelection)
            Replace(SelectionStart, SelectionEnd, "", typing: false);
        else if (FindTarget(move, null) is var target && target != caret)
            Replace(Math.Min(caret, target), Math.Max(caret, target), "", typing: false);
    }

    public void SelectAll() => Select(0, text.Length);

    public void SelectWordAt(int position)
    {
        position = AlignToCharacter(position);
        var start = position;
        var end = position;
        if (position < text.Length)
        {
            var kinds = GetKinds();
            while (start > 0 && kinds[start - 1] == kinds[position])
                start--;
            while (end < text.Length && kinds[end] == kinds[position])
                end++;
        }
        Select(start, end);
    }

    public void Select(int start, int end)
    {
        anchor = AlignToCharacter(start);
        PlaceCaret(end, extendSelection: true);
    }

    public void PlaceCaret(int position, bool extendSelection = false)
    {
        history.Interrupt();
        columnX = null;
        caret = AlignToCharacter(position);
        if (!extendSelection)
            anchor = caret;
    }

    public void Copy()
    {
        if (HasSelection)
            clipboard.ClipboardText = SelectedText;
    }

    public void Cut()
    {
        if (!HasSelection)
            return;
        Copy();
        Replace(SelectionStart, SelectionEnd, "", typing: false);
    }

    public void Paste() => Insert(clipboard.ClipboardText, typing: false);

    public void Undo()
    {
        if (history.TryUndo(new(text, anchor, caret), out var previous))
            Restore(previous);
    }

    public void Redo()
    {
        if (history.TryRedo(new(text, anchor, caret), out var next))
            Restore(next);
    }

    void Restore(EditHistory.Step step)
    {
        EndComposition();
        (text, anchor, caret) = (step.Text, step.Anchor, step.Caret);
        columnX = null;
        Changed?.Invoke(text);
    }

    void Insert(string inserted, bool typing)
    {
        var otherText = text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        inserted = ApplyLimits(Clean(inserted), otherText, SelectionStart);
        if (inserted.Length > 0)
            Replace(SelectionStart, SelectionEnd, inserted, typing);
    }

    /// <param name="typing">Whether one undo reverts it together with the letters that were typed before.</param>
    void Replace(int start, int end, string replacement, bool typing)
    {
        if (start == end && replacement.Length == 0)
            return;
        history.Remember(new(text, anchor, caret), typing && start == end && !string.IsNullOrWhiteSpace(replacement));
        text = string.Concat(text.AsSpan(0, start), replacement, text.AsSpan(end));
        anchor = caret = AlignToCharacter(start + replacement.Length);
        columnX = null;
        Changed?.Invoke(text);
    }

    void EndComposition()
    {
        Composition = "";
        compositionCaret = 0;
    }

    /// <summary>The longest beginning of <paramref name="added"/> with which the text stays within its limits.</summary>
    string ApplyLimits(string added, string otherText = "", int position = 0)
    {
        if (LengthLimit > 0)
            added = added[..AlignToCharacter(added, LengthLimit - otherText.Length)];
        if (CharacterLimit <= 0)
            return added;
        var remaining = CharacterLimit - CountCharacters(otherText);
        if (CountCharacters(added) <= remaining)
            return added;
        var length = 0;
        for (; remaining > 0 && length < added.Length; remaining--)
            length += StringInfo.GetNextTextElementLength(added.AsSpan(length));
        if (length > 0)
            return added[..length];
        // A combining mark belongs to the previous letter and doesn't count as a character. Nobody needs a long series of them.
        return added.Length <= 4 && otherText.Length > 0 && CountCharacters(otherText.Insert(position, added)) <= CharacterLimit ? added : "";
    }

    /// <summary>Counts as a reader does, so an emoji is one.</summary>
    static int CountCharacters(string text)
    {
        var count = 0;
        for (var i = 0; i < text.Length; count++)
            i += StringInfo.GetNextTextElementLength(text.AsSpan(i));
        return count;
    }

    /// <summary>Removes control characters. Tabs become spaces, and so do line breaks in a single line.</summary>
    string Clean(string value)
    {
        if (!value.AsSpan().ContainsAnyInRange('\0', '\u001F') && !value.Contains('\u007F'))
            return value;
        var clean = new StringBuilder(value.Length);
        foreach (var character in value.ReplaceLineEndings("\n"))
        {
            if (character == '\n')
                clean.Append(IsMultiline ? '\n' : ' ');
            else if (character == '\t')
                clean.Append(' ');
            else if (!char.IsControl(character))
                clean.Append(character);
        }
        return clean.ToString();
    }

    int AlignToCharacter(int position) => AlignToCharacter(text, position);

    /// <summary>The nearest position at or before this one that isn't inside a character.</summary>
    static int AlignToCharacter(string text, int position)
    {
        position = Math.Clamp(position, 0, text.Length);
        var start = 0;
        while (start < position)
        {
            var end = start + StringInfo.GetNextTextElementLength(text.AsSpan(start));
            if (end > position)
                break;
            start = end;
        }
        return start;
    }
}
