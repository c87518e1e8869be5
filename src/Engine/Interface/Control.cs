namespace Engine;

/// <summary>
/// What the player can press. It knows the state of the control and nothing of its looks: those derive from it or from one
/// of the controls below it, and override <see cref="OnLookChanged"/> or read the state while drawing.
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
            RefreshLook();
            if (IsEnabled)
                OnPressed(e);
        };
        Pointer.Up = e =>
        {
            isDown = false;
            RefreshLook();
            OnReleased(e);
        };
        Pointer.Cursor = cursor;
    }

    /// <summary>Whether it reacts. A disabled control still keeps the pointer from what lies below it.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Pointer.Cursor = value ? cursor : PointerCursor.Arrow;
            RefreshLook();
        }
    } = true;

    public bool IsHovered
    {
        get;
        private set
        {
            field = value;
            RefreshLook();
        }
    }

    /// <summary>Held down, with the pointer still over it.</summary>
    public bool IsPressed => isDown && IsHovered && IsEnabled;

    /// <summary>Chosen with the tab key.</summary>
    public bool IsFocused { get; private set; }

    public virtual bool IsTypedInto => false;

    public virtual void OnFocused()
    {
        IsFocused = true;
        RefreshLook();
    }

    public virtual void OnFocusLost()
    {
        IsFocused = false;
        RefreshLook();
    }

    public virtual bool OnKey(KeyDown key) => false;

    public virtual void OnText(string text) { }

    public virtual void OnComposition(TextComposed text) { }

    /// <summary>Enabled, hovered, pressed, focused or the value has changed.</summary>
    protected virtual void OnLookChanged() { }

    private protected void RefreshLook()
    {
        OnLookChanged();
        Invalidate();
    }

    protected virtual void OnPressed(PointerEvent e) { }

    /// <summary>Comes after every press, also when the pointer was lost.</summary>
    protected virtual void OnReleased(PointerEvent e) { }
}
