namespace Engine;

/// <summary>Where the pointer is and what it did. One object for all events: read it while it is handed out, don't keep it.</summary>
public sealed class PointerEvent
{
    /// <summary>In canvas units from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last event of this kind.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel.</summary>
    public Vector2 Steps { get; internal set; }

    /// <summary>2 for the second press of a double click.</summary>
    public int Clicks { get; internal set; }

    /// <summary>The node that is being dragged, if any.</summary>
    public Node? Dragged { get; internal set; }

    /// <summary>The gesture was cut off: the window lost the pointer, or the node went away.</summary>
    public bool IsLost { get; internal set; }

    internal bool IsDeclined { get; set; }

    /// <summary>Leaves a begun drag or a turn of the wheel to the next one above.</summary>
    public void Decline() => IsDeclined = true;
}
