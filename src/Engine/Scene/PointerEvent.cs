namespace Engine;

/// <summary>All pointer events share one object, so don't keep it after the handler returns.</summary>
public sealed class PointerEvent
{
    /// <summary>In canvas units from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last event; in <see cref="PointerHandlers.BeginDrag"/> since the press.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Wheel notches. y is positive when the wheel is turned away from the player.</summary>
    public Vector2 WheelDelta { get; internal set; }

    /// <summary>2 for the second press of a double click.</summary>
    public int Clicks { get; internal set; }

    public Node? Dragged { get; internal set; }

    /// <summary>Whether the press or drag was cancelled: the window lost the pointer, or the node can't be reached any more.</summary>
    public bool IsCanceled { get; internal set; }

    internal bool IsDeclined { get; set; }

    /// <summary>Offers a drag that begins, or a turn of the wheel, to the next ancestor.</summary>
    public void Decline() => IsDeclined = true;
}
