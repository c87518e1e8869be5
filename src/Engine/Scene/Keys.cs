using Engine.Platform;

namespace Engine.Scene;

/// <summary>The keys of this frame, and the node that is typed into.</summary>
public sealed class Keys
{
    readonly HashSet<Key> held = [];
    readonly HashSet<Key> pressed = [];
    readonly HashSet<Key> released = [];

    /// <summary>The node that gets what is typed.</summary>
    public Node? Focus { get; private set; }

    /// <summary>Escape or the mouse's back button was released in this frame.</summary>
    public bool BackWasReleased { get; private set; }

    public bool IsHeld(Key key) => held.Contains(key);

    public bool WasPressed(Key key) => pressed.Contains(key);

    public bool WasReleased(Key key) => released.Contains(key);

    public void SetFocus(Node? node)
    {
        if (Focus == node)
            return;
        var former = Focus;
        Focus = node;
        (former as IKeyTarget)?.OnFocusLost();
        (node as IKeyTarget)?.OnFocused();
    }

    internal void BeginFrame()
    {
        pressed.Clear();
        released.Clear();
        BackWasReleased = false;
        if (Focus is { IsReachable: false })
            SetFocus(null);
    }

    /// <summary>A press anywhere else ends the typing.</summary>
    internal void FocusMovesTo(Node? node)
    {
        if (node != Focus)
            SetFocus(node is IKeyTarget ? node : null);
    }

    internal void Handle(KeyDown key)
    {
        held.Add(key.Key);
        if (Focus is IKeyTarget target)
            target.OnKey(key);
        else if (!key.IsRepeat)
            pressed.Add(key.Key);
    }

    internal void Handle(KeyUp key)
    {
        // A key that went down while something was typed into belongs to that; Escape ends the typing first.
        if (!held.Remove(key.Key))
            return;
        if (Focus is null)
        {
            released.Add(key.Key);
            BackWasReleased |= key.Key == Key.Escape;
        }
        else if (key.Key == Key.Escape)
        {
            SetFocus(null);
        }
    }

    internal void HandleBackButton() => BackWasReleased = true;

    internal void Type(string text) => (Focus as IKeyTarget)?.OnText(text);

    internal void Compose(TextComposed text) => (Focus as IKeyTarget)?.OnComposition(text);

    internal void ReleaseAll() => held.Clear();
}
