namespace Engine;

/// <summary>
/// What a node does with the pointer. An event goes to the topmost node under the pointer and from there upwards, until
/// somebody handles it. Enter and exit reach everybody on the way.
/// </summary>
public sealed class PointerHandlers
{
    public Action<PointerEvent>? Enter;
    public Action<PointerEvent>? Exit;
    public Action<PointerEvent>? Down;

    /// <summary>Comes for every <see cref="Down"/>, also when the window loses the pointer or the drag goes to somebody else.</summary>
    public Action<PointerEvent>? Up;

    /// <summary>Pressed and released here, without a drag in between.</summary>
    public Action<PointerEvent>? Click;

    /// <summary>May be declined; then the next one above is asked: a card in a list leaves an upward drag to the list.</summary>
    public Action<PointerEvent>? BeginDrag;
    public Action<PointerEvent>? Drag;

    /// <summary>Comes for every accepted <see cref="BeginDrag"/>, after <see cref="Drop"/>.</summary>
    public Action<PointerEvent>? EndDrag;

    /// <summary>Somebody let go of <see cref="PointerEvent.Dragged"/> here.</summary>
    public Action<PointerEvent>? Drop;

    /// <summary>May be declined, as <see cref="BeginDrag"/>.</summary>
    public Action<PointerEvent>? Wheel;

    /// <summary>What the pointer looks like here.</summary>
    public PointerCursor Cursor;

    internal bool TakesHover => Enter is not null || Exit is not null;

    internal bool TakesPress => Down is not null || Up is not null || Click is not null;

    internal bool TakesDrag => BeginDrag is not null || Drag is not null;
}
