/*
 * Keeps the states from before each edit in an undo list, and those that undoing has left in a
 * redo stack. Undo and redo take the caller's current state, store it on the opposite side and
 * hand back the one to restore.
 */
namespace Engine;

/// <summary>The steps for undo and redo. Letters typed one after the other are one step.</summary>
sealed class EditHistory
{
    const int MaxSteps = 200;

    readonly List<Step> undoSteps = [];
    readonly Stack<Step> redoSteps = new();
    bool isTyping;

    public readonly record struct Step(string Text, int Anchor, int Caret);

    public void Remember(Step previous, bool typing)
    {
        redoSteps.Clear();
        // Within a run of typing only the state before its first letter is stored, so one undo
        // after typing "abc" removes all three letters.
        if (typing && isTyping)
            return;
        isTyping = typing;
        undoSteps.Add(previous);
        if (undoSteps.Count > MaxSteps)
            undoSteps.RemoveAt(0);
    }

    /// <summary>The next letter starts a new step.</summary>
    public void Interrupt() => isTyping = false;

    public bool TryUndo(Step current, out Step previous)
    {
        isTyping = false;
        previous = default;
        if (undoSteps.Count == 0)
            return false;
        previous = undoSteps[^1];
        undoSteps.RemoveAt(undoSteps.Count - 1);
        redoSteps.Push(current);
        return true;
    }

    public bool TryRedo(Step current, out Step next)
    {
        isTyping = false;
        if (!redoSteps.TryPop(out next))
            return false;
        undoSteps.Add(current);
        return true;
    }

    public void Clear()
    {
        undoSteps.Clear();
        redoSteps.Clear();
        isTyping = false;
    }
}
