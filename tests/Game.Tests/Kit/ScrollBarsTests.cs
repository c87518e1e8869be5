/*
 * Checks with simulated drags that the scroll bar moves a long list only if the drag begins on its
 * thumb.
 */
namespace Brindlefog.Tests;

public class ScrollBarsTests
{
    [Fact]
    public void The_scroll_bar_reaches_the_end_of_a_long_list_and_reacts_only_on_its_thumb()
    {
        using var stage = new TestStage();
        var area = stage.Show(new ScrollArea { Size = new(400, 500), Content = new Node { Height = 100_000 } });
        area.Add(new ScrollBars());
        stage.Step();
        var upperRight = area.LocalToCanvas(area.Bounds.Max);
        stage.Drag(upperRight + new Vector2(-5, -20), upperRight + new Vector2(-5, -490));
        stage.Release();
        stage.Wait(1);
        Assert.Equal(area.LargestOffset, area.Offset);

        // The thumb is now at the bottom, so this drag misses it and moves the content itself by
        // about 200 units. Dragging the thumb that far would skip a large part of the 100,000.
        stage.Drag(upperRight + new Vector2(-5, -20), upperRight + new Vector2(-5, -220));
        stage.Release();
        Assert.InRange(area.Offset.Y, area.LargestOffset.Y - 400, area.LargestOffset.Y - 100);
    }
}
