namespace Brindlefog.Utilities;

/// <summary>The copy of an item that hangs on the pointer. The pointer finds what lies below it.</summary>
public class DragDropHandle : Node
{
    double lastTimeMoved;
    Vector2? lastDragPosition;

    public DragDropHandle(Node copy)
    {
        LetsPointerThrough = true;
        Add(copy);
    }

    /// <summary>It has rested for a while. Comes once for each rest.</summary>
    public event Action<Vector2>? EventAutoDrop;

    /// <summary>So many seconds are a rest.</summary>
    public double AutoDropThreshold { get; init; } = .25;

    /// <param name="pointer">On the canvas.</param>
    public void OnDrag(Vector2 pointer)
    {
        CanvasPosition = pointer;
        lastDragPosition = pointer;
        lastTimeMoved = Stage!.Loop.RealTime;
    }

    /// <summary>From now on it goes its own way.</summary>
    protected void LetGo() => lastDragPosition = null;

    protected override void OnLateUpdate()
    {
        if (lastDragPosition is not { } pointer)
            return;
        CanvasPosition = pointer;
        if (Stage!.Loop.RealTime - lastTimeMoved <= AutoDropThreshold)
            return;
        lastDragPosition = null;
        EventAutoDrop?.Invoke(pointer);
    }
}
