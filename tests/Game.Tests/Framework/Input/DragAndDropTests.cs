namespace Brindlefog.Tests;

public sealed class DragAndDropTests : IDisposable
{
    readonly TestStage stage = new();
    readonly List<string> told = [];
    readonly DragUI drag = new();
    readonly Node item;
    readonly ScrollArea list;

    public DragAndDropTests()
    {
        item = new Node { Size = new(100, 100), Children = [drag] };
        list = stage.Show(new ScrollArea { Size = new(300, 300), Content = new Column { Children = [item, new Node { Size = new(100, 900) }] } });
        drag.OnDragBegin += (_, _) => told.Add("begin");
        drag.OnDragEnd += (_, e) => told.Add(e is null ? "end without pointer" : "end");
        drag.OnClick += (_, _) => told.Add("click");
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    // Movement of the pointer, width of the left and right sectors in degrees, enabled directions, and the result.
    [InlineData(40, 12, 90, true, true, true)]
    [InlineData(40, 12, 90, false, true, false)]
    [InlineData(8, 40, 90, true, false, false)]
    [InlineData(8, 40, 90, false, true, true)]
    [InlineData(-40, -4, 90, true, false, true)]
    [InlineData(40, 28, 90, true, false, true)]
    [InlineData(40, 28, 60, true, false, false)]
    public void A_drag_picks_up_or_scrolls(float x, float y, float angle, bool horizontal, bool vertical, bool isPickedUp)
    {
        (drag.HorizontalDragAngle, drag.HorizontalStartDrag, drag.VerticalStartDrag) = (angle, horizontal, vertical);
        var start = item.CanvasPosition;
        stage.Drag(start, start + new Vector2(x, y));
        Assert.Equal(isPickedUp, drag.IsDraggingObject);
        Assert.Equal(!isPickedUp && y > 0, list.IsDragged);
        stage.Release();
        Assert.Equal(isPickedUp ? ["begin", "end"] : [], told);
    }

    [Fact]
    public void A_list_that_fits_in_leaves_every_direction_to_its_cards()
    {
        drag.VerticalStartDrag = false;
        list.Size = new(300, 2000);
        stage.Step();
        stage.Drag(item.CanvasPosition, item.CanvasPosition + new Vector2(8, 40));
        Assert.True(drag.IsDraggingObject);
    }

    [Fact]
    public void A_click_is_told_unless_it_was_a_drag_or_is_switched_off()
    {
        stage.Click(item);
        drag.EnableDrag = false;
        stage.Click(item);
        drag.EnableClick = false;
        stage.Click(item);
        Assert.Equal(["click", "click"], told);
    }

    [Fact]
    public void An_item_that_goes_away_while_it_is_held_ends_its_drag_once()
    {
        stage.Drag(item.CanvasPosition, item.CanvasPosition + new Vector2(60, 0));
        item.Active = false;
        stage.Step();
        stage.Release();
        Assert.Equal(["begin", "end without pointer"], told);
    }

    [Fact]
    public void A_slot_lights_up_for_what_may_be_dropped_there()
    {
        var drop = new DropUI();
        var light = new Goal();
        var slot = stage.Show(new Node { Size = new(100, 100), Position = new(500, 0), Children = [drop, light] });
        drop.AddDropBehaviour(light);
        drop.OnDropped += _ => told.Add($"dropped in {(light.IsLit ? "light" : "the dark")}");

        stage.Drag(item, slot);
        Assert.False(light.IsLit);
        light.IsOffered = true;
        stage.Drag(item.CanvasPosition, slot.CanvasPosition);
        Assert.True(light.IsLit);
        stage.Release();
        Assert.False(light.IsLit);
        Assert.Equal(["begin", "dropped in the dark", "end", "begin", "dropped in light", "end"], told);
    }
}
