namespace Engine;

/// <summary>
/// Handlers for pointer events. An event starts at the topmost node under the pointer and goes up to the first node that handles
/// it. <see cref="Enter"/> and <see cref="Exit"/> reach all of them.
/// </summary>
public sealed class PointerHandlers
{
    public Action<PointerEvent>? Enter;
    public Action<PointerEvent>? Exit;
    public Action<PointerEvent>? Down;

    /// <summary>Follows every <see cref="Down"/>, even if the window loses the pointer or another node takes the drag.</summary>
    public Action<PointerEvent>? Up;

    /// <summary>Pressed and released on this node, without a drag in between.</summary>
    public Action<PointerEvent>? Click;

    /// <summary>Can be declined, which offers the drag to the next ancestor: a card leaves a vertical drag to its list.</summary>
    public Action<PointerEvent>? BeginDrag;
    public Action<PointerEvent>? Drag;

    /// <summary>Follows every accepted <see cref="BeginDrag"/>, after <see cref="Drop"/>.</summary>
    public Action<PointerEvent>? EndDrag;

    /// <summary><see cref="PointerEvent.Dragged"/> was dropped on this node.</summary>
    public Action<PointerEvent>? Drop;

    /// <summary>Can be declined like <see cref="BeginDrag"/>.</summary>
    public Action<PointerEvent>? Wheel;

    /// <summary>Shown only if the node also handles <see cref="Enter"/> or <see cref="Exit"/>.</summary>
    public PointerCursor Cursor;

    internal bool TakesHover => Enter is not null || Exit is not null;

    internal bool TakesPress => Down is not null || Up is not null || Click is not null;

    internal bool TakesDrag => BeginDrag is not null || Drag is not null;
}
