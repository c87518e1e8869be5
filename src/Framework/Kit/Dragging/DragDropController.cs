namespace Brindlefog.Framework;

/// <summary>
/// Drag and drop for the items of one screen. It shows the preview, the placeholder and the highlights, and removes them however the drag
/// ends: with a drop, a rejection, the Escape key or a canceled pointer. The screen decides what can be dropped where: its
/// <see cref="DropUI"/> checks <see cref="Dragged"/> and calls <see cref="Accept"/>.
/// <code>
/// controller = new(this, () => new MinionItem());
/// controller.AddHighlight(fieldLight, minion => !minion.IsInSquad);
/// cards = new(() => controller.MakeDraggable(new MinionItem()));
/// field.OnDropped += _ => { if (controller.Accept() is { } minion) squad.Add(minion); };
/// </code>
/// </summary>
/// <param name="createCopy">Creates the copy that follows the pointer.</param>
public sealed class DragDropController<V, VM>(Node screen, Func<V> createCopy) where V : DraggableView<V, VM> where VM : ViewModel
{
    readonly List<(DropHighlight Highlight, Predicate<VM> Fits)> highlights = [];
    DragPreview? preview;
    Action? restoreSource;

    /// <summary>The view model of the dragged item, or null.</summary>
    public VM? Dragged { get; private set; }

    public void AddHighlight(DropHighlight highlight, Predicate<VM> fits) => highlights.Add((highlight, fits));

    /// <summary>Makes an item draggable.</summary>
    public V MakeDraggable(V item) => MakeDraggable<V>(item);

    /// <summary>Makes an item draggable that has another type of view than its copy under the pointer.</summary>
    public T MakeDraggable<T>(T item) where T : DraggableView<T, VM>
    {
        item.OnBeginDrag += (source, viewModel, e) => Begin(source, viewModel, e, source.ShowPlaceholder, source.HidePlaceholder);
        item.OnDrag += (_, _, e) => Move(e);
        // Without a pointer event the item was deactivated. Nobody would see it fly back.
        item.OnEndDrag += (_, _, e) => EndDrag(isRejected: e is { IsCanceled: false });
        return item;
    }

    /// <summary>Ends the drag because the drop target takes the item. The caller then shows the item there.</summary>
    public VM? Accept()
    {
        var accepted = Dragged;
        EndDrag(isRejected: false);
        return accepted;
    }

    void Begin(Node source, VM viewModel, PointerEvent e, Action showPlaceholder, Action restoreSource)
    {
        EndDrag(isRejected: false);
        // A preview that is still flying back would show its item again during the new drag.
        preview?.Destroy();
        (this.restoreSource, Dragged) = (restoreSource, viewModel);
        var copy = createCopy();
        copy.Setup(viewModel);
        preview = new DragPreview(copy, source, screen);
        showPlaceholder();
        Move(e);
        UpdateHighlights();
    }

    void Move(PointerEvent e)
    {
        if (preview.Exists())
            preview.OnDrag(e.Position);
    }

    void EndDrag(bool isRejected)
    {
        if (Dragged is null)
            return;
        var restore = restoreSource!;
        (restoreSource, Dragged) = (null, null);
        UpdateHighlights();
        if (isRejected && preview.Exists())
        {
            preview.FlyBack(restore);
            return;
        }
        restore();
        preview?.Destroy();
    }

    void UpdateHighlights()
    {
        foreach (var (highlight, fits) in highlights)
            highlight.IsDropAllowed = Dragged is { } dragged && fits(dragged);
    }
}
