namespace Engine;

/// <summary>A node that can have the keyboard focus: a text field, or a button chosen with the Tab key.</summary>
public interface IKeyTarget
{
    /// <summary>Whether it takes all keys, like a text field. The pointer focuses only such nodes; the Tab key reaches the others, too.</summary>
    bool AcceptsText => false;

    void OnFocused() { }

    void OnFocusLost() { }

    /// <returns>Whether the key was handled. Otherwise the rest of the game gets it.</returns>
    bool OnKey(KeyDown key);

    void OnText(string text) { }

    void OnComposition(TextComposed text) { }
}
