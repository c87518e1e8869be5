namespace Engine;

/// <summary>A node that takes keys while it has the focus: a text that is typed into, or a button chosen with the tab key.</summary>
public interface IKeyTarget
{
    /// <summary>Whether every key belongs to it. A press takes the focus only for these; the tab key finds the others too.</summary>
    bool IsTypedInto => false;

    void OnFocused() { }

    void OnFocusLost() { }

    /// <returns>Whether the key did something here; others are free for the rest of the game.</returns>
    bool OnKey(KeyDown key);

    void OnText(string text) { }

    void OnComposition(TextComposed text) { }
}
