namespace Brindlefog.Utilities;

/// <summary>Receives items that are dropped on it or on a node in it.</summary>
public interface IDropTarget
{
    void OnDropped(DragDropItem item);

    void OnPointerEnter(DragDropItem item);

    void OnPointerExit(DragDropItem item);
}

/// <summary>A drop target that also raises events.</summary>
public interface IDropEventTarget : IDropTarget
{
    event Action<DragDropItem>? EventPointerEnter;

    event Action<DragDropItem>? EventPointerExit;

    event Action<DragDropItem>? EventDroppedItem;
}
