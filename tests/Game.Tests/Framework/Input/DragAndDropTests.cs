/*
 * Tests how an item with a DragUI shares the pointer with the scroll area around it, and how it is
 * dropped on a slot. The content is 1000 high in a list of 300, so a vertical drag could mean
 * either scrolling or picking up. The handlers append to events, so a test compares the kind,
 * number and order of what was reported.
 */
namespace Brindlefog.Tests;

public sealed class DragAndDropTests : IDisposable
{
    readonly TestStage stage = new();
    readonly List<string> events = [];
    readonly DragUI drag = new();
    readonly Node item;
    readonly ScrollArea list;

    public DragAndDropTests()
    {
        item = new Node { Size = new(100, 100), Children = [drag] };
        list = stage.Show(new ScrollArea { Size = new(300, 300), Content = new Column { Children = [item, new Node { Size = new(100, 900) }] } });
        drag.OnDragBegin += (_, _) => events.Add("begin");
        // The argument is null if the drag ended without a pointer event, as when the item is
        // deactivated.
        drag.OnDragEnd += (_, e) => events.Add(e is null ? "end without pointer" : "end");
        drag.OnClick += (_, _) => events.Add("click");
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The sectors are centered on the horizontal axis, so 90 degrees reach 45 to either side. A
    /// movement of (40, 28) rises by about 35 degrees: it is horizontal with 90, but vertical with
    /// 60, which reaches only 30.
    /// </summary>
    [Theory]
    // Movement of the pointer, width of the left and right sectors in degrees, enabled directions, and the result.
    [InlineData(40, 12, 90, true, true, true)]
    [InlineData(40, 12, 90, false, true, false)]
    [InlineData(8, 40, 90, true, false, false)]
    [InlineData(8, 40, 90, false, true, true)]
    [InlineData(-40, -4, 90, true, false, true)]
    [InlineData(40, 28, 90, true, false, true)]
    [InlineData(40, 28, 60, true, false, false)]
    public void The_direction_of_a_drag_decides_whether_it_picks_up_the_item_or_scrolls_the_list(
        float x, float y, float angle, bool horizontal, bool vertical, bool isPickedUp)
    {
        (drag.HorizontalDragAngle, drag.HorizontalStartDrag, drag.VerticalStartDrag) = (angle, horizontal, vertical);
        var start = item.CanvasPosition;
        stage.Drag(start, start + new Vector2(x, y));
        Assert.Equal(isPickedUp, drag.IsDraggingObject);
        Assert.Equal(!isPickedUp && y > 0, list.IsDragged);
        stage.Release();
        Assert.Equal(isPickedUp ? ["begin", "end"] : [], events);
    }

    [Fact]
    public void A_drag_in_any_direction_picks_up_the_item_if_the_list_cannot_scroll()
    {
        drag.VerticalStartDrag = false;
        // The list is now higher than its content, so there is nothing to scroll and the item gets
        // the drag although vertical starts are disabled.
        list.Size = new(300, 2000);
        stage.Step();
        stage.Drag(item.CanvasPosition, item.CanvasPosition + new Vector2(8, 40));
        Assert.True(drag.IsDraggingObject);
    }

    [Fact]
    public void An_item_reports_clicks_even_if_it_cannot_be_dragged_unless_they_are_disabled()
    {
        stage.Click(item);
        drag.EnableDrag = false;
        stage.Click(item);
        drag.EnableClick = false;
        stage.Click(item);
        Assert.Equal(["click", "click"], events);
    }

    [Fact]
    public void Deactivating_a_dragged_item_ends_the_drag_once()
    {
        stage.Drag(item.CanvasPosition, item.CanvasPosition + new Vector2(60, 0));
        item.Active = false;
        stage.Step();
        // The drag has already ended, so letting go must not report a second end.
        stage.Release();
        Assert.Equal(["begin", "end without pointer"], events);
    }

    [Fact]
    public void A_slot_is_highlighted_only_for_an_item_that_can_be_dropped_there()
    {
        var drop = new DropUI();
        var highlight = new DropHighlight();
        var slot = stage.Show(new Node { Size = new(100, 100), Position = new(500, 0), Children = [drop, highlight] });
        drop.AddDropBehaviour(highlight);
        drop.OnDropped += _ => events.Add(highlight.IsLit ? "dropped while lit" : "dropped while unlit");

        stage.Drag(item, slot);
        Assert.False(highlight.IsLit);
        highlight.IsDropAllowed = true;
        // The first drag is still held, and starting another one ends it. Its drop is reported
        // although the slot never lit up: the highlight shows whether a drop is allowed but
        // doesn't prevent it.
        stage.Drag(item.CanvasPosition, slot.CanvasPosition);
        Assert.True(highlight.IsLit);
        stage.Release();
        Assert.False(highlight.IsLit);
        // The drop is reported before the end of the drag, and the slot is still lit at that
        // moment.
        Assert.Equal(["begin", "dropped while unlit", "end", "begin", "dropped while lit", "end"], events);
    }
}
