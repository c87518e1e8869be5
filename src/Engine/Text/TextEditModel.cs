using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A text that someone types: what is in it, where the caret stands and what is selected. Positions count UTF-16 units
/// and never fall into the middle of what a reader takes for one character.
/// </summary>
sealed partial class TextEditModel
{
    readonly IClipboard clipboard;
    readonly EditHistory history = new();
    string text = "";
    string textBeforeEdit = "";
    int anchor;
    int caret;
    float? column;

    public TextEditModel(IClipboard clipboard) => this.clipboard = clipboard;

    /// <summary>Whenever the text changes, by the player or by setting <see cref="Text"/>.</summary>
    public event Action<string>? Changed;

    /// <summary>Once after each edit: when Enter confirms it, when it is cancelled or when the field is left.</summary>
    public event Action<string>? EditEnded;

    /// <summary>When Enter confirms the text, before the edit ends.</summary>
    public event Action<string>? Submitted;

    public string Text
    {
        get => text;
        set
        {
            if (SetSilently(value))
                Changed?.Invoke(text);
        }
    }

    /// <summary>Most characters as a reader counts them, so that accents and emoji are not cut; 0 for any number.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Most UTF-16 units, for whoever counts those; 0 for any number. An emoji can have eleven of them.</summary>
    public int LengthLimit { get; set; }

    public bool IsMultiline { get; set; }

    public bool IsEditing { get; private set; }

    /// <summary>Nothing stands there, and cancelling would bring nothing back.</summary>
    public bool IsBlank => (text, textBeforeEdit, Composition) == ("", "", "");

    /// <summary>The end of the selection that moves.</summary>
    public int Caret => caret;

    public int SelectionStart => Math.Min(anchor, caret);

    public int SelectionEnd => Math.Max(anchor, caret);

    public bool HasSelection => anchor != caret;

    public string SelectedText => text[SelectionStart..SelectionEnd];

    /// <summary>What an input method is still working on. It stands at the caret and is no part of the text yet.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>The text with the composition in it, as it is shown.</summary>
    public string ShownText => Composition.Length == 0 ? text : text.Insert(caret, Composition);

    public int ShownCaret => caret + compositionCaret;

    int compositionCaret;

    /// <returns>Whether the text is another one now.</returns>
    public bool SetSilently(string value)
    {
        value = Limited(Clean(value));
        if (value == text)
            return false;
        // Cancelling goes back to what was given last: a chat line that was sent doesn't come back.
        text = textBeforeEdit = value;
        anchor = caret = text.Length;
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

    /// <summary>The field is left; the text stays as it is.</summary>
    public void EndEdit()
    {
        if (!IsEditing)
            return;
        IsEditing = false;
        EndComposition();
        anchor = caret;
        EditEnded?.Invoke(text);
    }

    /// <summary>Ends the edit with the text that was there before.</summary>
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

    /// <summary>Puts what was typed in place of the selection, as much of it as there is room for.</summary>
    public void Type(string typed)
    {
        EndComposition();
        Insert(typed, true);
    }

    public void Compose(TextComposed composed)
    {
        if (composed.Text.Length > 0 && HasSelection)
            Replace(SelectionStart, SelectionEnd, "", false);
        Composition = Clean(composed.Text);
        compositionCaret = Math.Clamp(composed.Caret, 0, Composition.Length);
    }

    /// <summary>Removes the selection, or else what lies between the caret and where the move would lead.</summary>
    public void Delete(CaretMove move)
    {
        if (HasSelection)
            Replace(SelectionStart, SelectionEnd, "", false);
        else if (Target(move, null) is var target && target != caret)
            Replace(Math.Min(caret, target), Math.Max(caret, target), "", false);
    }

    public void SelectAll() => Select(0, text.Length);

    public void SelectWordAt(int position)
    {
        position = OnBoundary(position);
        var start = position;
        var end = position;
        if (position < text.Length)
        {
            var kind = KindAt(position);
            while (start > 0 && KindAt(start - 1) == kind)
                start--;
            while (end < text.Length && KindAt(end) == kind)
                end++;
        }
        Select(OnBoundary(start), OnBoundary(end));
    }

    public void Select(int start, int end)
    {
        anchor = OnBoundary(start);
        PlaceCaret(end, true);
    }

    public void PlaceCaret(int position, bool extendSelection = false)
    {
        history.Interrupt();
        column = null;
        caret = OnBoundary(position);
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
        Replace(SelectionStart, SelectionEnd, "", false);
    }

    public void Paste() => Insert(clipboard.ClipboardText, false);

    public void Undo()
    {
        if (history.TryUndo(new(text, anchor, caret), out var before))
            Restore(before);
    }

    public void Redo()
    {
        if (history.TryRedo(new(text, anchor, caret), out var after))
            Restore(after);
    }

    void Restore(EditHistory.Step step)
    {
        EndComposition();
        (text, anchor, caret) = (step.Text, step.Anchor, step.Caret);
        Changed?.Invoke(text);
    }

    void Insert(string inserted, bool typing)
    {
        var others = text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        inserted = Limited(Clean(inserted), others, SelectionStart);
        if (inserted.Length > 0)
            Replace(SelectionStart, SelectionEnd, inserted, typing);
    }

    void Replace(int start, int end, string replacement, bool typing)
    {
        if (start == end && replacement.Length == 0)
            return;
        history.Remember(new(text, anchor, caret), typing && start == end && !string.IsNullOrWhiteSpace(replacement));
        text = string.Concat(text.AsSpan(0, start), replacement, text.AsSpan(end));
        anchor = caret = OnBoundary(start + replacement.Length);
        column = null;
        Changed?.Invoke(text);
    }

    void EndComposition()
    {
        Composition = "";
        compositionCaret = 0;
    }

    /// <summary>The longest beginning of <paramref name="added"/> with which the text stays within its limit.</summary>
    string Limited(string added, string others = "", int position = 0)
    {
        if (LengthLimit > 0)
            added = added[..OnBoundary(added, LengthLimit - others.Length)];
        if (CharacterLimit <= 0)
            return added;
        var room = CharacterLimit - Count(others);
        if (Count(added) <= room)
            return added;
        var length = 0;
        for (; room > 0 && length < added.Length; room--)
            length += StringInfo.GetNextTextElementLength(added.AsSpan(length));
        if (length > 0)
            return added[..length];
        // A mark joins the letter before it and needs no room of its own.
        return added.Length <= 4 && others.Length > 0 && Count(others.Insert(position, added)) <= CharacterLimit ? added : "";
    }

    static int Count(string text)
    {
        var count = 0;
        for (var i = 0; i < text.Length; count++)
            i += StringInfo.GetNextTextElementLength(text.AsSpan(i));
        return count;
    }

    /// <summary>Leaves out what cannot be typed; a single line has no line ends.</summary>
    string Clean(string dirty)
    {
        if (!dirty.AsSpan().ContainsAnyInRange('\0', '\u001F') && !dirty.Contains('\u007F'))
            return dirty;
        var clean = new StringBuilder(dirty.Length);
        foreach (var character in dirty.ReplaceLineEndings("\n"))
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

    int OnBoundary(int position) => OnBoundary(text, position);

    /// <summary>The nearest position at or before this one that lies between two characters.</summary>
    static int OnBoundary(string text, int position)
    {
        position = Math.Clamp(position, 0, text.Length);
        var start = 0;
        for (var next = 0; next <= position && next < text.Length;)
        {
            start = next;
            next += StringInfo.GetNextTextElementLength(text.AsSpan(next));
            if (next == position)
                return position;
        }
        return position == text.Length ? position : start;
    }
}
