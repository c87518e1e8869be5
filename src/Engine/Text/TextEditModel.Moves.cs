/*
 * Moves the caret and turns keys into moves, edits and clipboard actions. HandleKey chooses the
 * action; Move and MoveLines work out a target and hand it to PlaceCaret, which aligns it to a
 * character and moves or extends the selection. FindTarget only computes a position and changes
 * nothing, so Delete can use it to find what to remove. Word moves rest on GetKinds, which sorts
 * the text into runs of spaces, words and punctuation.
 */
using System.Globalization;

namespace Engine;

sealed partial class TextEditModel
{
    enum CharacterKind
    {
        Space,
        Word,
        Punctuation,
    }

    /// <param name="layout">The layout of <see cref="ShownText"/>. Without it, only line breaks in the text separate lines.</param>
    public void Move(CaretMove move, bool extendSelection = false, TextLayout? layout = null)
    {
        // An arrow without Shift only collapses the selection, to the side of the move: with 2 to
        // 5 selected, Back goes to 2 and Forward to 5.
        if (HasSelection && !extendSelection && move is CaretMove.Forward or CaretMove.Back)
            PlaceCaret(move == CaretMove.Forward ? SelectionEnd : SelectionStart);
        else
            PlaceCaret(FindTarget(move, layout), extendSelection);
    }

    /// <summary>Moves up or down, as near as possible to the column where the movement began.</summary>
    public void MoveLines(int lines, TextLayout layout, bool extendSelection = false)
    {
        // The remembered column wins over the caret's own, so that passing through a short line
        // doesn't shift the caret for the lines after it.
        var x = columnX ?? layout.Caret(caret).Left;
        var line = layout.LineAt(caret) + lines;
        if (line < 0)
            PlaceCaret(0, extendSelection);
        else if (line >= layout.Lines.Count)
            PlaceCaret(text.Length, extendSelection);
        else
            PlaceCaret(layout.HitTest(line, x), extendSelection);
        // PlaceCaret has cleared the column, so it is stored again afterwards.
        columnX = x;
    }

    /// <summary>Handles a key as a text field does.</summary>
    /// <returns>False if the key has no meaning there.</returns>
    public bool HandleKey(KeyDown key, TextLayout layout)
    {
        // The input method handles the keys until its text is finished.
        if (Composition.Length > 0)
            return true;
        // There is no composition from here on, so ShownText equals the text and positions in the
        // layout are valid for both.
        var shift = key.Modifiers.HasFlag(KeyModifiers.Shift);
        // A shortcut without a meaning of its own goes on to the switch, where Home, End and Enter
        // check the same modifier.
        if (key.Modifiers.HasFlag(KeyModifiers.Shortcut) && HandleShortcut(key.Key, shift))
            return true;
        switch (key.Key)
        {
            case Key.Left or Key.Right:
                Move(GetHorizontalMove(key, layout), shift, layout);
                return true;
            case Key.Home:
                Move(key.Modifiers.HasFlag(KeyModifiers.Shortcut) ? CaretMove.TextStart : CaretMove.LineStart, shift, layout);
                return true;
            case Key.End:
                Move(key.Modifiers.HasFlag(KeyModifiers.Shortcut) ? CaretMove.TextEnd : CaretMove.LineEnd, shift, layout);
                return true;
            case Key.Up or Key.Down:
                MoveLines(key.Key == Key.Up ? -1 : 1, layout, shift);
                return true;
            case Key.Backspace:
                Delete(MovesByWord(key) ? CaretMove.WordBack : CaretMove.Back);
                return true;
            case Key.Delete:
                Delete(MovesByWord(key) ? CaretMove.WordForward : CaretMove.Forward);
                return true;
            // In a multiline field the shortcut modifier makes Enter submit instead of adding a
            // line.
            case Key.Enter when IsMultiline && !key.Modifiers.HasFlag(KeyModifiers.Shortcut):
                Insert("\n", typing: false);
                return true;
            case Key.Enter:
                Submit();
                return true;
            // Outside of an edit, Escape counts as not handled, and the caller learns that from
            // the result.
            case Key.Escape when IsEditing:
                CancelEdit();
                return true;
            default:
                return false;
        }
    }

    bool HandleShortcut(Key key, bool shift)
    {
        switch (key)
        {
            case Key.A:
                SelectAll();
                return true;
            case Key.C:
                Copy();
                return true;
            case Key.X:
                Cut();
                return true;
            case Key.V:
                Paste();
                return true;
            case Key.Z when !shift:
                Undo();
                return true;
            // Z gets here only with Shift, because the case above takes it otherwise.
            case Key.Z or Key.Y:
                Redo();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Control, or Option on a Mac. Both work on every platform.</summary>
    static bool MovesByWord(KeyDown key) => (key.Modifiers & (KeyModifiers.Control | KeyModifiers.Alt)) != 0;

    /// <summary>Arrow keys move to where they point, even in right-to-left scripts.</summary>
    CaretMove GetHorizontalMove(KeyDown key, TextLayout layout)
    {
        // The comparison with Right is evaluated first, and right-to-left text inverts it: there,
        // Left gives false != true, which is forward.
        var forward = key.Key == Key.Right != layout.IsRightToLeftAt(caret);
        // The Command key of a Mac sets both.
        if (key.Modifiers.HasFlag(KeyModifiers.System | KeyModifiers.Shortcut))
            return forward ? CaretMove.LineEnd : CaretMove.LineStart;
        if (MovesByWord(key))
            return forward ? CaretMove.WordForward : CaretMove.WordBack;
        return forward ? CaretMove.Forward : CaretMove.Back;
    }

    int FindTarget(CaretMove move, TextLayout? layout)
    {
        switch (move)
        {
            case CaretMove.Forward:
                return caret == text.Length ? caret : caret + StringInfo.GetNextTextElementLength(text.AsSpan(caret));
            case CaretMove.Back:
                // One unit back may be inside a character, and aligning goes on to its start:
                // after an emoji in units 3 and 4, the caret goes from 5 to 4 and then to 3. At 0,
                // the -1 is clamped to 0.
                return AlignToCharacter(caret - 1);
            case CaretMove.WordForward:
                return FindWordEnd();
            case CaretMove.WordBack:
                return FindWordStart();
            case CaretMove.LineStart when layout is not null:
                return layout.Lines[layout.LineAt(caret)].Start;
            case CaretMove.LineStart:
                // The search begins before the caret, so at 0 it would have no valid start. In
                // "ab\ncd" with the caret at 4 it finds the break at 2 and returns 3. Without a
                // break, -1 + 1 gives the start of the text.
                return caret == 0 ? 0 : text.LastIndexOf('\n', caret - 1) + 1;
            case CaretMove.LineEnd when layout is not null:
                return layout.LineEnd(layout.LineAt(caret));
            case CaretMove.LineEnd:
                // A break directly at the caret is found too, so the caret stays at the end of its
                // line.
                return text.IndexOf('\n', caret) is var end and >= 0 ? end : text.Length;
            case CaretMove.TextStart:
                return 0;
            default:
                return text.Length;
        }
    }

    /// <summary>
    /// Skips spaces, then one run of equal kind. In "one, two" it goes from 3 to 4, past the comma,
    /// and from there to 8.
    /// </summary>
    int FindWordEnd()
    {
        var kinds = GetKinds();
        var position = caret;
        while (position < text.Length && kinds[position] == CharacterKind.Space)
            position++;
        // Only spaces followed, so there is no kind to read at this position.
        if (position == text.Length)
            return position;
        var kind = kinds[position];
        while (position < text.Length && kinds[position] == kind)
            position++;
        return position;
    }

    /// <summary>
    /// Mirrors FindWordEnd by looking at the unit before the position: in "one, two" it goes from 8
    /// to 5, then over the space and the comma to 3.
    /// </summary>
    int FindWordStart()
    {
        var kinds = GetKinds();
        var position = caret;
        while (position > 0 && kinds[position - 1] == CharacterKind.Space)
            position--;
        if (position == 0)
            return position;
        var kind = kinds[position - 1];
        while (position > 0 && kinds[position - 1] == kind)
            position--;
        return position;
    }

    /// <summary>The kind of each UTF-16 unit. It is the same within a character, so that no word begins or ends inside an emoji.</summary>
    CharacterKind[] GetKinds()
    {
        var kinds = new CharacterKind[text.Length];
        for (var i = 0; i < text.Length;)
        {
            var length = StringInfo.GetNextTextElementLength(text.AsSpan(i));
            // The first unit decides for the whole character, so an accent takes the kind of its
            // letter.
            kinds.AsSpan(i, length).Fill(GetKind(text[i]));
            i += length;
        }
        return kinds;
    }

    static CharacterKind GetKind(char character)
    {
        // Includes line breaks, so word moves continue across lines.
        if (char.IsWhiteSpace(character))
            return CharacterKind.Space;
        // Half of a surrogate pair doesn't reveal its category, so emoji and rare letters count as
        // words. Connectors keep "snake_case" whole, while the apostrophe splits "it's" into three
        // parts.
        return char.IsLetterOrDigit(character) || char.IsSurrogate(character) || char.GetUnicodeCategory(character)
            is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark
            or UnicodeCategory.ConnectorPunctuation or UnicodeCategory.Format
            ? CharacterKind.Word
            : CharacterKind.Punctuation;
    }
}
