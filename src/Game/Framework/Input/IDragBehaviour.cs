namespace Brindlefog.Framework.Input;

/// <summary>Does something with every item that is dragged, before the screen hears of it.</summary>
public interface IDragBehaviour
{
    void OnBeginDrag(DragUI item);

    void OnDrag(DragUI item);

    void OnEndDrag(DragUI item);
}
