/*
 * Checks where nodes lie on the canvas, given their anchors, pivot, size, scale and rotation, and
 * how the canvas is fitted into a window. Canvas coordinates start at the lower left corner and y
 * grows upwards. Most cases build a bare tree of nodes without a stage, since positions are
 * calculated from the tree alone; only the window test needs a TestStage. Positions are compared
 * through AssertNear.
 */
namespace Engine.Tests;

public class NodeTransformTests
{
    /// <summary>
    /// The parent spans (100, 100) to (500, 300), with its centre at (300, 200). Pinning to a
    /// corner also puts the pivot there: (500, 300) plus (-10, -20) gives the upper right corner
    /// (490, 280). Rotation runs anticlockwise: the corner (-50, -25) turns to (25, -50) and lands
    /// on (325, 150). A turn of 60 degrees around the vertical axis halves the width, as cos 60° =
    /// .5. Mirrored corners change sides, so the "lower left" one has the larger x.
    /// </summary>
    public static TheoryData<string, Node, Vector2, Vector2> Places => new()
    {
        // Lower left and upper right corner of the child, in a parent of 400 x 200 at 100, 100.
        { "centred by default", new Node { Size = new(100, 50) }, new(250, 175), new(350, 225) },
        { "on a corner", new Node { PinnedTo = Anchors.TopRight, Size = new(100, 50), Position = new(-10, -20) }, new(390, 230), new(490, 280) },
        { "centre on a corner", new Node { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Size = new(100, 50) }, new(50, 275), new(150, 325) },
        { "stretched with margins", Filled(10, 20, 30, 40), new(110, 120), new(470, 260) },
        { "stretched to one side", new Node { PinnedTo = Anchors.TopEdge, Height = 60 }, new(100, 240), new(500, 300) },
        { "scaled around its pivot", new Node { PinnedTo = Anchors.BottomLeft, Size = new(100, 50), Scale = new(2) }, new(100, 100), new(300, 200) },
        { "mirrored", new Node { Size = new(100, 50), Pivot = new(0, .5f), Scale = new(-1, 1) }, new(300, 175), new(200, 225) },
        { "rotated by 90 degrees", new Node { Size = new(100, 50), Rotation = 90 }, new(325, 150), new(275, 250) },
        { "turned around its vertical axis", new Node { Size = new(100, 50), RotationY = 60 }, new(275, 175), new(325, 225) },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void A_node_lies_where_its_anchors_put_it(string name, Node child, Vector2 lowerLeft, Vector2 upperRight)
    {
        child.Name = name;
        var parent = new Node { PinnedTo = Anchors.BottomLeft, Position = new(100, 100), Size = new(400, 200) };
        parent.Add(child);
        AssertNear(lowerLeft, child.LocalToCanvas(child.Bounds.Min));
        AssertNear(upperRight, child.LocalToCanvas(child.Bounds.Max));
        // The way back must undo scaling, mirroring and rotation as well, so an arbitrary point
        // has to survive the round trip.
        AssertNear(new(3, 4), child.CanvasToLocal(child.LocalToCanvas(new(3, 4))));
    }

    [Fact]
    public void Canvas_positions_are_updated_at_once_when_an_ancestor_changes()
    {
        Node inner;
        // The inner node is stretched over the outer one, so a new size has to pass through two
        // levels before it moves the deepest node.
        var outer = new Node { PinnedTo = Anchors.BottomLeft, Size = new(100, 100), Children = [inner = Filled(0, 0, 0, 0)] };
        var deepest = new Node { PinnedTo = Anchors.TopRight, Size = new(10, 10) };
        inner.Add(deepest);
        AssertNear(new(100, 100), deepest.CanvasPosition);

        outer.Size = new(300, 200);
        AssertNear(new(300, 200), deepest.CanvasPosition);
        outer.Rotation = 90;
        // The outer node turns around its lower left corner at the origin, which takes (300, 200)
        // to (-200, 300).
        AssertNear(new(-200, 300), deepest.CanvasPosition);
        outer.Rotation = 0;
        // Assigning a canvas position rewrites Position relative to the anchor: (50, 60) - (300,
        // 200) = (-250, -140).
        deepest.CanvasPosition = new(50, 60);
        AssertNear(new(-250, -140), deepest.Position);
    }

    [Fact]
    public void A_node_without_a_size_is_as_large_as_its_content()
    {
        Node content;
        // The second child is pinned to a corner of the group and must not count towards its size;
        // otherwise the group would grow to 999.
        var group = new Node { Children = [content = new Node { Size = new(100, 50) }, new Node { PinnedTo = Anchors.TopRight, Size = new(999, 999) }] };
        Assert.Equal(new(100, 50), group.Size);
        content.Height = 80;
        Assert.Equal(new(100, 80), group.Size);
        content.Active = false;
        // An inactive child does not count either, which leaves nothing to measure.
        Assert.Equal(Vector2.Zero, group.Size);
    }

    [Fact]
    public void ReparentInPlace_keeps_the_position_on_the_canvas()
    {
        Node card, list, dragLayer;
        _ = new Node
        {
            PinnedTo = Anchors.BottomLeft,
            Size = new(1920, 1080),
            Children =
            [
                list = new Node { PinnedTo = Anchors.TopLeft, Size = new(500, 500), Children = [card = new Node { Size = new(80, 80), Position = new(7, 8) }] },
                dragLayer = new Node { PinnedTo = Anchors.BottomRight, Size = new(10, 10) },
            ],
        };
        // The list's centre is (250, 830), so the card is at (257, 838). The new parent is centred
        // on (1915, 5), so keeping Position unchanged would move the card far away.
        var before = card.CanvasPosition;
        card.ReparentInPlace(dragLayer);
        AssertNear(before, card.CanvasPosition);
        Assert.Same(dragLayer, card.Parent);
        Assert.Empty(list.Children);
    }

    /// <summary>
    /// The canvas is 1080 high and its width follows the window between 1440 and 2520. A window of
    /// 3000 x 1000 would need 3240, so it gets 2520; at a scale of 1000 / 1080 that fills 2333.3
    /// pixels and leaves 333.3 on each side. One of 800 x 1000 gets 1440, is scaled by 800 / 1440
    /// to a height of 600, and keeps 200 pixels free above and below.
    /// </summary>
    public static TheoryData<int, int, float, Vector2, Vector2> Windows => new()
    {
        // Window size, canvas width, and the window pixels of the canvas' lower left and upper right corner.
        { 1920, 1080, 1920, new(0, 0), new(1920, 1080) },
        { 3840, 2160, 1920, new(0, 0), new(3840, 2160) },
        { 1024, 768, 1440, new(0, 0), new(1024, 768) },
        { 640, 360, 1920, new(0, 0), new(640, 360) },
        { 3000, 1000, 2520, new(333.333f, 0), new(2666.667f, 1000) },
        { 800, 1000, 1440, new(0, 200), new(800, 800) },
    };

    [Theory]
    [MemberData(nameof(Windows))]
    public void The_canvas_fits_into_every_window_without_distortion(int width, int height, float canvasWidth, Vector2 lowerLeft, Vector2 upperRight)
    {
        using var stage = new TestStage();
        stage.Window.Resize(width, height);
        stage.Step();
        AssertNear(new(canvasWidth, 1080), stage.Root.Size);
        AssertNear(lowerLeft, stage.Stage.ToWindow(Vector2.Zero));
        AssertNear(upperRight, stage.Stage.ToWindow(stage.Root.Size));

        // Unlike the canvas, this node must also cover the free strips at the edges, so its
        // corners are the window's own.
        var behind = stage.Show(new FullWindowNode());
        AssertNear(new(0, 0), stage.Stage.ToWindow(behind.LocalToCanvas(behind.Bounds.Min)));
        AssertNear(new(width, height), stage.Stage.ToWindow(behind.LocalToCanvas(behind.Bounds.Max)));
    }

    /// <summary>
    /// Fill takes top before bottom, whereas this helper follows the order of the table, lower left
    /// then upper right. The arguments therefore change places here.
    /// </summary>
    static Node Filled(float left, float bottom, float right, float top)
    {
        var node = new Node();
        node.Fill(left, top, right, bottom);
        return node;
    }

    /// <summary>
    /// Allows for rounding, since scaling and rotation are calculated in single precision.
    /// </summary>
    static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < .01f, $"Expected {expected}, but it is {actual}.");
}
