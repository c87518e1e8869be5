namespace Brindlefog.Utilities;

/// <summary>The copy of a dragged item that follows the pointer. The pointer ignores it and hits what is behind it.</summary>
public class DragDropHandle : Node
{
    double lastTimeMoved;
    Vector2? lastDragPosition;

    public DragDropHandle(Node copy)
    {
        IgnoresPointer = true;
        Add(copy);
    }

    /// <summary>Raised once each time the copy has come to rest.</summary>
    public event Action<Vector2>? EventAutoDrop;

    /// <summary>Seconds without movement after which the item counts as resting.</summary>
    public double AutoDropThreshold { get; init; } = .25;

    /// <param name="pointer">On the canvas.</param>
    public void OnDrag(Vector2 pointer)
    {
        CanvasPosition = pointer;
        lastDragPosition = pointer;
        lastTimeMoved = Stage!.Loop.RealTime;
    }

    protected void StopFollowing() => lastDragPosition = null;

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
