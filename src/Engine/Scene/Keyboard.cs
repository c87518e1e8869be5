namespace Engine;

/// <summary>The keyboard in the current frame, and the node that has the focus.</summary>
public sealed class Keyboard
{
    /// <summary>Two presses of Enter or Space within this many seconds are a double press.</summary>
    const double DoublePress = .3;

    readonly Stage stage;
    readonly HashSet<Key> held = [];
    readonly HashSet<Key> pressed = [];

    /// <summary>Real time of the latest press of Enter or Space and of the previous one, whether or not a node has handled them.</summary>
    double continueTime = double.NegativeInfinity, previousContinueTime = double.NegativeInfinity;

    internal Keyboard(Stage stage) => this.stage = stage;

    /// <summary>The node that gets the keys first.</summary>
    public Node? Focus { get; private set; }

    /// <summary>Whether Escape or the mouse's back button was released in this frame.</summary>
    public bool BackWasReleased { get; private set; }

    public bool IsHeld(Key key) => held.Contains(key);

    public bool WasPressed(Key key) => pressed.Contains(key);

    /// <summary>
    /// Whether Enter or Space was pressed to leave a screen that has no button for it. Only the first caller gets the press, and
    /// none whose screen is covered or has only just opened.
    /// </summary>
    public bool ConsumeContinue(Node screen) =>
        (WasPressed(Key.Enter) || WasPressed(Key.Space)) && !stage.Pointer.IsCovered(screen) && !HasJustOpened(screen)
        && pressed.RemoveWhere(key => key is Key.Enter or Key.Space) > 0;

    public void SetFocus(Node? node)
    {
        if (Focus == node)
            return;
        var previous = Focus;
        Focus = node;
        (previous as IKeyTarget)?.OnFocusLost();
        if (Focus == node)
            (node as IKeyTarget)?.OnFocused();
    }

    internal void BeginFrame()
    {
        pressed.Clear();
        BackWasReleased = false;
        if (Focus is { IsReachable: false })
            SetFocus(null);
    }

    /// <summary>Focuses a pressed text field. A press anywhere else ends typing.</summary>
    internal void HandlePress(Node? node) => SetFocus(node is IKeyTarget { AcceptsText: true } ? node : null);

    internal void Handle(KeyDown key)
    {
        if (key is { Key: Key.Enter or Key.Space, IsRepeat: false })
            (previousContinueTime, continueTime) = (continueTime, stage.Loop.RealTime);
        if (Target is { } target)
        {
            var acceptsText = target.AcceptsText;
            if (target.OnKey(key))
                return;
            // A text field keeps all keys but Tab from the game. An empty one has just given up the focus on Escape, so the game gets that key.
            if (acceptsText && ReferenceEquals(Focus, target) && key.Key != Key.Tab)
            {
                // The first Escape only ends typing, so its release must not count as "back".
                if (key.Key == Key.Escape)
                    SetFocus(null);
                return;
            }
        }
        else if (key.Key is Key.Enter or Key.Space
            && FindDefaultButton() is { } defaultButton)
        {
            if (!HasJustOpened(defaultButton))
                defaultButton.OnKey(key);
            return;
        }
        if (key.Key == Key.Tab)
            MoveFocus(key.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        // A control may have handled the press, so its repetitions must not count as a new one.
        if (key.IsRepeat)
            return;
        held.Add(key.Key);
        pressed.Add(key.Key);
    }

    internal void Handle(KeyUp key)
    {
        if (!held.Remove(key.Key))
            return;
        BackWasReleased |= key.Key == Key.Escape;
    }

    internal void HandleBackButton() => BackWasReleased = true;

    internal void Type(string text) => Target?.OnText(text);

    internal void Compose(TextComposed text) => Target?.OnComposition(text);

    internal void ReleaseAll() => held.Clear();

    /// <summary>
    /// The node that gets the keys. Null while the pointer can't reach it: an earlier key of the same frame may have closed its
    /// screen or opened a popup over it.
    /// </summary>
    IKeyTarget? Target => Focus is IKeyTarget target && Focus.IsReachable && !stage.Pointer.IsCovered(Focus) ? target : null;

    /// <summary>The second half of a double press must not close a screen that the first half has opened.</summary>
    bool HasJustOpened(Node node) => stage.Pointer.IsNew(node, since: continueTime - previousContinueTime < DoublePress ? previousContinueTime : continueTime);

    Button? FindDefaultButton() => stage.Root
        .FindDescendants<Button>(onlyActive: true)
        .FirstOrDefault(button => button.IsDefault && stage.Pointer.Reaches(button));

    /// <summary>Focuses the next control that the pointer can reach, so none behind a popup.</summary>
    void MoveFocus(int step)
    {
        var controls = stage.Root.FindDescendants<IKeyTarget>(onlyActive: true).Cast<Node>().Where(stage.Pointer.Reaches).ToList();
        if (controls.Count == 0)
            return;
        var index = Focus is null ? -1 : controls.IndexOf(Focus);
        // Without a focus, Tab begins at the first control and Shift+Tab at the last.
        var next = index >= 0 ? index + step : step > 0 ? 0 : -1;
        SetFocus(controls[(next + controls.Count) % controls.Count]);
    }
}
