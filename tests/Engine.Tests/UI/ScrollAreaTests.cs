/*
 * Tests how a scroll area reacts to drags, the wheel, ScrollTo and changes of its content. The
 * constructor shows an area of 400 x 500 at the centre of the canvas, holding a column of 50 rows,
 * and the tests steer it through the stage's simulated pointer. Canvas y points up, so an upward
 * drag increases the offset and reveals rows further down. Since momentum outlives a release,
 * tests wait for the area to rest before they compare final offsets.
 */
namespace Engine.Tests;

public class ScrollAreaTests : IDisposable
{
    readonly TestStage stage = new();
    readonly Column content = new();
    readonly Row[] rows = [.. Enumerable.Range(0, 50).Select(_ => new Row { Height = 100, Width = 300 })];
    readonly ScrollArea area;

    public ScrollAreaTests()
    {
        content.Children = rows;
        area = stage.Show(new ScrollArea { Size = new(400, 500), Content = content });
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Dragged_content_keeps_scrolling_after_the_release_and_slows_down()
    {
        // 50 rows of 100 make 5000, and 500 of that are visible, which leaves 4500 to scroll.
        Assert.Equal(new(0, 4500), area.LargestOffset);
        Assert.Equal(400, content.Width);
        var moves = 0;
        area.Scrolled = () => moves++;
        stage.Drag(new(960, 440), new Vector2(960, 640));
        Assert.Equal(200, area.Offset.Y, .1f);
        stage.Release();
        stage.Step(5);
        // The drag itself gave 200; whatever exceeds that comes from the momentum after the
        // release.
        Assert.True(area.Offset.Y > 230 && area.IsMoving);
        stage.WaitUntil(() => !area.IsMoving, atMost: 5);
        Assert.True(area.Offset.Y > 300);
        Assert.True(moves > 10);

        var previous = area.Offset;
        stage.Drag(new(960, 440), new Vector2(960, 640));
        // Holding the pointer still before the release uses up the momentum, so the area ends
        // exactly the dragged 200 further.
        stage.Wait(.3);
        stage.Release();
        stage.Wait(1);
        Assert.Equal(previous.Y + 200, area.Offset.Y, 1f);
    }

    [Fact]
    public void A_drag_that_begins_on_a_control_scrolls_as_far_as_one_that_begins_beside_it()
    {
        foreach (var row in rows)
            row.Children = [new PlainButton { Size = new(100) }];
        stage.Step();
        // The area reaches from x = 760 to 1160. The buttons are 100 wide at the left of their
        // rows, so 800 hits one and 1000 misses them.
        var distance = DragFrom(x: 1000);
        Assert.True(distance > 300);
        Assert.Equal(distance, DragFrom(x: 800), 1f);

        float DragFrom(float x)
        {
            // Both runs start from the same offset, far from either end, so that no edge shortens
            // the glide.
            area.Offset = new(0, 1000);
            stage.Drag(new(x, 440), new Vector2(x, 640));
            stage.Release();
            stage.WaitUntil(() => !area.IsMoving);
            return area.Offset.Y - 1000;
        }
    }

    [Fact]
    public void A_list_stays_where_it_was_dragged_even_if_the_wheel_was_turned_meanwhile()
    {
        stage.Drag(new(960, 440), new Vector2(960, 640));
        stage.SendInput(new PointerWheel(stage.Stage.ToWindow(new(960, 640)), new(0, -1)));
        stage.MovePointer(new Vector2(960, 740));
        stage.Wait(.5);
        stage.Release();
        stage.Wait(1);
        // The pointer went from 440 to 640 and on to 740, 300 in total; the turn of the wheel in
        // between leaves no trace.
        Assert.Equal(300, area.Offset.Y, 1f);
    }

    [Fact]
    public void Content_dragged_past_its_edge_moves_back()
    {
        stage.Drag(new(960, 640), new Vector2(960, 440));
        // The pointer moved 200 past the edge, but the content follows only part of the way.
        Assert.InRange(area.Offset.Y, -140, -60);
        stage.Release();
        stage.WaitUntil(() => !area.IsMoving, atMost: 2);
        Assert.Equal(0, area.Offset.Y);
        area.Offset = new(0, 99999);
        Assert.Equal(4500, area.Offset.Y);
        foreach (var row in rows[10..])
            row.Active = false;
        stage.Step();
        // Ten active rows are 1000 high, so the largest offset shrinks to 500 and the layout pulls
        // the offset back from 4500.
        Assert.Equal(500, area.Offset.Y);
        stage.Step(30);
        // Once the area has come to rest, further steps must not show new frames.
        var shown = stage.Window.ShownFrames;
        stage.Step(30);
        Assert.Equal(shown, stage.Window.ShownFrames);
    }

    [Fact]
    public void At_its_end_or_when_disabled_an_area_leaves_the_wheel_to_its_parent()
    {
        var outer = 0;
        stage.Root.Pointer.Wheel = _ => outer++;
        // The offset is 0 and a positive turn scrolls up, so the area can't use it and the parent
        // gets it.
        stage.TurnWheel(area, 1);
        Assert.Equal(1, outer);
        stage.TurnWheel(area, -2);
        stage.Wait(1);
        Assert.Equal(280, area.Offset.Y, .1f);
        area.IsEnabled = false;
        stage.TurnWheel(area, -2);
        stage.Wait(1);
        // The offset is still the 280 from the earlier turn of two notches, 140 for each, and the
        // second event went to the parent.
        Assert.Equal((280f, 2), (MathF.Round(area.Offset.Y), outer));
    }

    [Fact]
    public void ScrollTo_moves_only_as_far_as_needed_to_show_a_row()
    {
        // Row 2 ends at 300 and is already in view, so nothing moves.
        area.ScrollTo(rows[2]);
        stage.Wait(1);
        Assert.Equal(0, area.Offset.Y);
        area.ScrollTo(rows[20]);
        stage.Wait(1);
        // Row 20 ends at 2100 and is aligned with the lower edge of the view. Row 10 below then
        // lies above the view, so its upper edge at 1000 decides.
        Assert.Equal(2100 - 500, area.Offset.Y, .1f);
        area.ScrollTo(rows[10], atOnce: true);
        Assert.Equal(1000, area.Offset.Y, .1f);
    }

    [Fact]
    public void An_area_without_a_height_grows_with_its_content_up_to_its_maximum_size()
    {
        var list = new Column();
        var small = stage.Show(new ScrollArea { Width = 300, MaxSize = new(float.PositiveInfinity, 250), Content = list });
        list.Add(new Node { Size = new(100, 100) });
        // No step is needed after adding a node: reading the height already takes the new content
        // into account.
        Assert.Equal(100, small.Height);
        list.Add(new Node { Size = new(100, 100) });
        Assert.Equal((200, 0), (small.Height, small.LargestOffset.Y));
        list.Add(new Node { Size = new(100, 100) });
        Assert.Equal((250, 50), (small.Height, small.LargestOffset.Y));
    }

    [Fact]
    public void Only_rows_near_the_visible_part_are_drawn()
    {
        var drawn = 0;
        foreach (var row in rows)
            row.Add(new Counter(() => drawn++) { Size = new(10, 10) });
        stage.Step();
        // Drawing during the step before is not counted; only the screenshot is.
        drawn = 0;
        stage.TakeScreenshot().Dispose();
        Assert.InRange(drawn, 5, 14);
    }

    [Fact]
    public void A_card_can_be_dragged_out_sideways_while_vertical_drags_scroll_the_list()
    {
        var events = new List<string>();
        var card = new Node { Size = new(80, 80) };
        card.Pointer.BeginDrag = e =>
        {
            if (Math.Abs(e.Delta.Y) > Math.Abs(e.Delta.X))
                e.Decline();
            else
                card.IgnoresPointer = true;
        };
        card.Pointer.EndDrag = _ => events.Add("end");
        rows[2].Add(card);
        // The slot is level with row 2, whose centre lies 250 below the area's upper edge at 790,
        // so the drag to it runs sideways.
        var slot = stage.Show(new Node { Size = new(100, 100), Position = new(500, 0) });
        slot.Pointer.Drop = e => events.Add(e.Dragged == card ? "card dropped" : "?");

        var start = card.CanvasPosition;
        stage.Drag(start, start + new Vector2(0, 100));
        stage.Release();
        Assert.True(area.Offset.Y >= 99);
        area.Offset = default;
        stage.Drag(card, slot);
        Assert.Equal(["card dropped", "end"], events);
        Assert.Equal(0, area.Offset.Y);
    }

    sealed class Counter(Action draw) : Node
    {
        protected override void OnDraw(DrawContext context) => draw();
    }

    sealed class PlainButton : Button;
}
