namespace Engine;

/// <summary>
/// Something that the player can press. This class only keeps the state. Derived classes draw it: they read the state while
/// drawing, or override <see cref="OnStateChanged"/>.
/// </summary>
public abstract class Control : Node, IKeyTarget
{
    readonly PointerCursor cursor;
    bool isDown;

    protected Control(PointerCursor cursor = PointerCursor.Hand)
    {
        this.cursor = cursor;
        Pointer.Enter = _ => IsHovered = true;
        Pointer.Exit = _ => IsHovered = false;
        Pointer.Down = e =>
        {
            isDown = true;
            NotifyStateChanged();
            if (IsEnabled)
                OnPressed(e);
        };
        Pointer.Up = e =>
        {
            isDown = false;
            NotifyStateChanged();
            OnReleased(e);
        };
        Pointer.Cursor = cursor;
    }

    /// <summary>A disabled control doesn't react, but still keeps the pointer from what lies behind it.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Pointer.Cursor = value ? cursor : PointerCursor.Arrow;
            NotifyStateChanged();
        }
    } = true;

    public bool IsHovered
    {
        get;
        private set
        {
            field = value;
            NotifyStateChanged();
        }
    }

    /// <summary>Whether it is held down with the pointer over it.</summary>
    public bool IsPressed => isDown && IsHovered && IsEnabled;

    public bool IsFocused { get; private set; }

    public virtual bool AcceptsText => false;

    public virtual void OnFocused()
    {
        IsFocused = true;
        NotifyStateChanged();
    }

    public virtual void OnFocusLost()
    {
        IsFocused = false;
        NotifyStateChanged();
    }

    public virtual bool OnKey(KeyDown key) => false;

    public virtual void OnText(string text) { }

    public virtual void OnComposition(TextComposed text) { }

    /// <summary>Called when the value or the state (enabled, hovered, pressed, focused) has changed.</summary>
    protected virtual void OnStateChanged() { }

    private protected void NotifyStateChanged()
    {
        OnStateChanged();
        Invalidate();
    }

    protected virtual void OnPressed(PointerEvent e) { }

    /// <summary>Called after every press, even if the pointer was lost or the control is disabled.</summary>
    protected virtual void OnReleased(PointerEvent e) { }
}
