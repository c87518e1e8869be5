namespace Brindlefog.Utilities;

/// <summary>Can be picked up: a copy of it follows the pointer to whatever takes it.</summary>
public class DragDropItem : Node
{
    readonly Func<Node> copy;

    /// <param name="copy">Makes what hangs on the pointer.</param>
    /// <param name="dragDropRoot">To which it is added: the screen, so that it lies above everything.</param>
    public DragDropItem(Func<Node> copy, Node dragDropRoot)
    {
        (this.copy, DragDropRoot) = (copy, dragDropRoot);
        Pointer.BeginDrag = e => OnBeginDrag(e.PressPosition);
        Pointer.Drag = e => OnDrag(e.Position);
        Pointer.EndDrag = e =>
        {
            if (e.IsLost)
                Cancel();
            else
                OnEndDrag(e.Position);
        };
    }

    public Node DragDropRoot { get; }

    /// <summary>How far the pointer goes before there is a copy; at least as far as for any drag.</summary>
    public float DragDropThreshold { get; init; } = 1;

    /// <inheritdoc cref="DragDropHandle.AutoDropThreshold"/>
    public double AutoDropThreshold { get; init; } = .25;

    /// <summary>Whether ways to the side count.</summary>
    public bool AllowHorizontalDrag { get; init; } = true;

    /// <summary>Whether ways up and down count.</summary>
    public bool AllowVerticalDrag { get; init; } = true;

    /// <summary>The copy, while there is one.</summary>
    public DragDropHandle? DragPointer { get; private set; }

    /// <summary>What the copy is over.</summary>
    public IDropTarget? CurrentDropTarget { get; private set; }

    protected Vector2? DragStartPosition { get; private set; }

    protected virtual void OnBeginDrag(Vector2 pointer) => DragStartPosition ??= pointer;

    protected virtual void OnDrag(Vector2 pointer)
    {
        if (DragStartPosition is not { } start)
            return;
        if (!DragPointer.Exists() && CountedWay(start - pointer).Length() >= DragDropThreshold)
            InstantiateHandle(pointer);
        Follow(pointer);
    }

    protected virtual void OnEndDrag(Vector2 pointer) => EndDrag(pointer);

    /// <summary>Nobody has let go of it: it was taken out of the player's hand.</summary>
    protected virtual void Cancel()
    {
        Enter(null);
        DropHandle();
        DragStartPosition = null;
    }

    protected virtual void OnDrop(Vector2 pointer)
    {
        FindTarget(pointer)?.OnDropped(this);
        DragStartPosition = null;
    }

    /// <summary>The copy has rested for a while.</summary>
    protected virtual void OnAutoDrop(Vector2 pointer) { }

    protected override void OnDeactivated() => DropHandle();

    protected Vector2 CountedWay(Vector2 way) => new(AllowHorizontalDrag ? way.X : 0, AllowVerticalDrag ? way.Y : 0);

    protected void InstantiateHandle(Vector2 pointer)
    {
        DragPointer = new DragDropHandle(copy()) { AutoDropThreshold = AutoDropThreshold };
        DragPointer.EventAutoDrop += OnAutoDrop;
        DragDropRoot.Add(DragPointer);
        DragPointer.OnDrag(pointer);
    }

    protected void Follow(Vector2 pointer)
    {
        if (!DragPointer.Exists())
            return;
        DragPointer.OnDrag(pointer);
        Enter(FindTarget(pointer));
    }

    protected void EndDrag(Vector2 pointer)
    {
        if (!DragPointer.Exists())
            return;
        Enter(null);
        DropHandle();
        OnDrop(pointer);
    }

    protected void DropHandle()
    {
        DragPointer?.Destroy();
        DragPointer = null;
    }

    IDropTarget? FindTarget(Vector2 pointer) =>
        Stage?.Pointer.FindUnder(pointer) is { } under ? under as IDropTarget ?? under.FindAbove<IDropTarget>() : null;

    void Enter(IDropTarget? target)
    {
        if (target == CurrentDropTarget)
            return;
        CurrentDropTarget?.OnPointerExit(this);
        CurrentDropTarget = target;
        target?.OnPointerEnter(this);
    }
}
