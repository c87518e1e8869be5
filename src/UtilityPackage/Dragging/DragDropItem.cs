namespace Brindlefog.Utilities;

/// <summary>An item that can be dragged. A copy of it follows the pointer to a drop target.</summary>
public class DragDropItem : Node
{
    readonly Func<Node> createCopy;

    /// <param name="createCopy">Creates the copy that follows the pointer.</param>
    /// <param name="dragDropRoot">Parent of the copy: the screen, so that the copy is in front of everything.</param>
    public DragDropItem(Func<Node> createCopy, Node dragDropRoot)
    {
        (this.createCopy, DragDropRoot) = (createCopy, dragDropRoot);
        Pointer.BeginDrag = e => OnBeginDrag(e.PressPosition);
        Pointer.Drag = e => OnDrag(e.Position);
        Pointer.EndDrag = e =>
        {
            if (e.IsCanceled)
                Cancel();
            else
                OnEndDrag(e.Position);
        };
    }

    public Node DragDropRoot { get; }

    /// <summary>How far the pointer must move before the copy appears. A drag itself only begins after a minimum distance.</summary>
    public float DragDropThreshold { get; init; } = 1;

    /// <inheritdoc cref="DragDropHandle.AutoDropThreshold"/>
    public double AutoDropThreshold { get; init; } = .25;

    /// <summary>Whether horizontal movement counts towards <see cref="DragDropThreshold"/>.</summary>
    public bool AllowHorizontalDrag { get; init; } = true;

    /// <summary>Whether vertical movement counts towards <see cref="DragDropThreshold"/>.</summary>
    public bool AllowVerticalDrag { get; init; } = true;

    /// <summary>The copy, or null if nothing is dragged.</summary>
    public DragDropHandle? DragPointer { get; private set; }

    /// <summary>The drop target under the pointer, or null.</summary>
    public IDropTarget? CurrentDropTarget { get; private set; }

    /// <summary>
    /// Where the drag began. Kept until a drop or a cancellation: after a drag that was too short for a copy, the next one still counts
    /// from here.
    /// </summary>
    protected Vector2? DragStartPosition { get; private set; }

    protected virtual void OnBeginDrag(Vector2 pointer) => DragStartPosition ??= pointer;

    protected virtual void OnDrag(Vector2 pointer)
    {
        if (DragStartPosition is not { } start)
            return;
        if (!DragPointer.Exists() && GetAllowedDelta(start - pointer).Length() >= DragDropThreshold)
            InstantiateHandle(pointer);
        Follow(pointer);
    }

    protected virtual void OnEndDrag(Vector2 pointer) => EndDrag(pointer);

    /// <summary>Ends the drag without a drop, because the pointer was canceled.</summary>
    protected virtual void Cancel()
    {
        Enter(null);
        DestroyHandle();
        DragStartPosition = null;
    }

    protected virtual void OnDrop(Vector2 pointer)
    {
        FindTarget(pointer)?.OnDropped(this);
        DragStartPosition = null;
    }

    /// <summary>Called when the copy has come to rest.</summary>
    protected virtual void OnAutoDrop(Vector2 pointer) { }

    protected override void OnDeactivated() => DestroyHandle();

    protected Vector2 GetAllowedDelta(Vector2 delta) => new(AllowHorizontalDrag ? delta.X : 0, AllowVerticalDrag ? delta.Y : 0);

    protected void InstantiateHandle(Vector2 pointer)
    {
        DragPointer = new DragDropHandle(createCopy()) { AutoDropThreshold = AutoDropThreshold };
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
        DestroyHandle();
        OnDrop(pointer);
    }

    /// <summary>Removes the copy without a drop. The drop target isn't told that the pointer has left.</summary>
    protected void DestroyHandle()
    {
        DragPointer?.Destroy();
        DragPointer = null;
    }

    IDropTarget? FindTarget(Vector2 pointer) =>
        Stage?.Pointer.HitTest(pointer) is { } hit ? hit as IDropTarget ?? hit.FindAncestor<IDropTarget>() : null;

    void Enter(IDropTarget? target)
    {
        if (target == CurrentDropTarget)
            return;
        CurrentDropTarget?.OnPointerExit(this);
        CurrentDropTarget = target;
        target?.OnPointerEnter(this);
    }
}
