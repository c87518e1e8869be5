namespace Brindlefog.Utilities;

/// <summary>Takes what is dropped on it, or on what lies in it.</summary>
public interface IDropTarget
{
    void OnDropped(DragDropItem item);

    void OnPointerEnter(DragDropItem item);

    void OnPointerExit(DragDropItem item);
}

/// <summary>Tells others of it.</summary>
public interface IDropEventTarget : IDropTarget
{
    event Action<DragDropItem>? EventPointerEnter;

    event Action<DragDropItem>? EventPointerExit;

    event Action<DragDropItem>? EventDroppedItem;
}
