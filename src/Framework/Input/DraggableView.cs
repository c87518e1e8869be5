namespace Brindlefog.Framework;

/// <summary>
/// An item of a list, or a slot, that can be picked up. Its events come with the view model that it shows:
/// <c>class MinionItem : DraggableView&lt;MinionItem, MinionItem.VM&gt;</c>.
/// </summary>
public abstract class DraggableView<V, VM> : View<VM> where V : DraggableView<V, VM> where VM : ViewModel
{
    protected DraggableView()
    {
        Add(DragUI = new());
        DragUI.OnDragBegin += (_, e) => OnBeginDrag?.Invoke((V)this, ViewModel, e);
        DragUI.OnDragging += (_, e) => OnDrag?.Invoke((V)this, ViewModel, e);
        DragUI.OnDragEnd += (_, e) => OnEndDrag?.Invoke((V)this, ViewModel, e);
        DragUI.OnClick += (_, e) => OnClick?.Invoke((V)this, ViewModel, e);
    }

    /// <summary>The pointer event is missing where the item was switched off while it was held.</summary>
    public event Action<V, VM, PointerEvent?>? OnBeginDrag;

    public event Action<V, VM, PointerEvent?>? OnDrag;

    public event Action<V, VM, PointerEvent?>? OnEndDrag;

    public event Action<V, VM, PointerEvent?>? OnClick;

    public DragUI DragUI { get; }

    /// <summary>Stands in for the item while it is away.</summary>
    protected Node? PlaceholderGraphic { get; init; }

    public void SetDraggable(bool value) => DragUI.EnableDrag = value;

    public void SetClickable(bool value) => DragUI.EnableClick = value;

    public void SetVerticalStartDrag(bool value) => DragUI.VerticalStartDrag = value;

    public void SetHorizontalStartDrag(bool value) => DragUI.HorizontalStartDrag = value;

    public void SetHorizontalDragAngle(float degrees) => DragUI.HorizontalDragAngle = degrees;

    /// <summary>The item itself, to be hidden while its stand-in is seen. Without one it shows below it.</summary>
    protected Node? ItemGraphic { get; init; }

    public void ShowPlaceholder() => SetAway(true);

    public void HidePlaceholder() => SetAway(false);

    void SetAway(bool isAway)
    {
        PlaceholderGraphic?.Active = isAway;
        ItemGraphic?.IsVisible = !isAway;
    }
}
