using Engine.Platform;

namespace Engine.Scene;

/// <summary>A node that can be typed into.</summary>
public interface IKeyTarget
{
    void OnFocused();

    void OnFocusLost();

    void OnKey(KeyDown key);

    void OnText(string text);

    void OnComposition(TextComposed text);
}
