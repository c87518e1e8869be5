namespace Engine;

/// <summary>The steps for undo and redo. Letters typed one after the other are one step.</summary>
sealed class EditHistory
{
    const int MaxEntries = 200;

    readonly List<Step> past = [];
    readonly Stack<Step> future = new();
    bool isTyping;

    public readonly record struct Step(string Text, int Anchor, int Caret);

    public void Remember(Step before, bool typing)
    {
        future.Clear();
        if (typing && isTyping)
            return;
        isTyping = typing;
        past.Add(before);
        if (past.Count > MaxEntries)
            past.RemoveAt(0);
    }

    /// <summary>The next letter starts a new step.</summary>
    public void Interrupt() => isTyping = false;

    public bool TryUndo(Step now, out Step before)
    {
        isTyping = false;
        before = default;
        if (past.Count == 0)
            return false;
        before = past[^1];
        past.RemoveAt(past.Count - 1);
        future.Push(now);
        return true;
    }

    public bool TryRedo(Step now, out Step after)
    {
        isTyping = false;
        if (!future.TryPop(out after))
            return false;
        past.Add(now);
        return true;
    }

    public void Clear()
    {
        past.Clear();
        future.Clear();
        isTyping = false;
    }
}
