namespace Brindlefog.Framework;

/// <summary>
/// A draggable list item or slot. Its events also pass the view model:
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

    public event Action<V, VM, PointerEvent>? OnBeginDrag;

    public event Action<V, VM, PointerEvent>? OnDrag;

    /// <inheritdoc cref="DragUI.OnDragEnd"/>
    public event Action<V, VM, PointerEvent?>? OnEndDrag;

    public event Action<V, VM, PointerEvent>? OnClick;

    public DragUI DragUI { get; }

    /// <summary>Shown in place of the item while the item is dragged.</summary>
    protected Node? PlaceholderGraphic { get; init; }

    public void SetDraggable(bool value) => DragUI.EnableDrag = value;

    public void SetClickable(bool value) => DragUI.EnableClick = value;

    public void SetVerticalStartDrag(bool value) => DragUI.VerticalStartDrag = value;

    public void SetHorizontalStartDrag(bool value) => DragUI.HorizontalStartDrag = value;

    public void SetHorizontalDragAngle(float degrees) => DragUI.HorizontalDragAngle = degrees;

    /// <summary>Hidden while the placeholder is shown. If it is null, the item stays visible behind the placeholder.</summary>
    protected Node? ItemGraphic { get; init; }

    public void ShowPlaceholder() => SetPlaceholderVisible(true);

    public void HidePlaceholder() => SetPlaceholderVisible(false);

    void SetPlaceholderVisible(bool value)
    {
        PlaceholderGraphic?.Active = value;
        ItemGraphic?.IsVisible = !value;
    }
}
