namespace Engine;

/// <summary>The keys of this frame, and the node that gets them first.</summary>
public sealed class Keys
{
    /// <summary>Seconds within which a second press on Enter or Space belongs to the first.</summary>
    const double DoublePress = .3;

    readonly Stage stage;
    readonly HashSet<Key> held = [];
    readonly HashSet<Key> pressed = [];

    /// <summary>When Enter or Space was pressed last, and the time before that. Whoever takes them, they lead on.</summary>
    double wentOnAt = double.NegativeInfinity, wentOnBefore = double.NegativeInfinity;

    internal Keys(Stage stage) => this.stage = stage;

    /// <summary>The node that gets the keys first.</summary>
    public Node? Focus { get; private set; }

    /// <summary>Escape or the mouse's back button was released in this frame.</summary>
    public bool BackWasReleased { get; private set; }

    public bool IsHeld(Key key) => held.Contains(key);

    public bool WasPressed(Key key) => pressed.Contains(key);

    /// <summary>
    /// Whether Enter or Space leads on from a screen that has no button for it. Whoever asks first has the key for himself,
    /// unless something lies over him.
    /// </summary>
    public bool TakeWayOn(Node screen) =>
        (WasPressed(Key.Enter) || WasPressed(Key.Space)) && !stage.Pointer.IsCovered(screen) && pressed.RemoveWhere(key => key is Key.Enter or Key.Space) > 0;

    public void SetFocus(Node? node)
    {
        if (Focus == node)
            return;
        var former = Focus;
        Focus = node;
        (former as IKeyTarget)?.OnFocusLost();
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

    /// <summary>A press anywhere else ends the typing.</summary>
    internal void FollowPress(Node? node) => SetFocus(node is IKeyTarget { IsTypedInto: true } ? node : null);

    internal void Handle(KeyDown key)
    {
        if (key is { Key: Key.Enter or Key.Space, IsRepeat: false })
            (wentOnBefore, wentOnAt) = (wentOnAt, stage.Loop.RealTime);
        if (Target is { } target)
        {
            var isTypedInto = target.IsTypedInto;
            if (target.OnKey(key))
                return;
            // A field in which nothing stands gives the keyboard back, and the key goes on.
            if (isTypedInto && ReferenceEquals(Focus, target) && key.Key != Key.Tab)
            {
                // The first Escape ends the typing only, so its release is no way back.
                if (key.Key == Key.Escape)
                    SetFocus(null);
                return;
            }
        }
        else if (key.Key is Key.Enter or Key.Space
            && stage.Root.FindBelow<Button>(onlyActive: true).FirstOrDefault(button => button.IsDefault && stage.Pointer.Reaches(button)) is { } way)
        {
            // As with the pointer, the second half is no answer to what the first half has brought up.
            if (!stage.Pointer.IsNew(way, since: wentOnAt - wentOnBefore < DoublePress ? wentOnBefore : wentOnAt))
                way.OnKey(key);
            return;
        }
        if (key.Key == Key.Tab)
            MoveFocus(key.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        held.Add(key.Key);
        if (!key.IsRepeat)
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
    /// Who takes the keys. A key can hide the screen that the next one of the same frame was meant for, or bring up a popup
    /// over it: what lies below is as far away for keys as for the pointer, until the popup has gone.
    /// </summary>
    IKeyTarget? Target => Focus is IKeyTarget target && Focus.IsReachable && !stage.Pointer.IsCovered(Focus) ? target : null;

    /// <summary>To the next control that the pointer could reach too: what lies below a popup is left out.</summary>
    void MoveFocus(int step)
    {
        var found = stage.Root.FindBelow<IKeyTarget>(onlyActive: true).Cast<Node>().Where(stage.Pointer.Reaches).ToList();
        if (found.Count == 0)
            return;
        var index = Focus is null ? -1 : found.IndexOf(Focus);
        SetFocus(found[index < 0 ? (step > 0 ? 0 : found.Count - 1) : (index + step + found.Count) % found.Count]);
    }
}
