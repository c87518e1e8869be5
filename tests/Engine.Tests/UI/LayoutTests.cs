/*
 * Checks the sizes and positions that rows, columns, grids, stacks and wrapping rows give to their
 * children. Most tests build a small tree without a stage, change it and read the boxes straight
 * away, so the layout must be up to date whenever it is read. Corners converts a node's bounds to
 * canvas coordinates and AssertBox compares them as left, bottom, width and height. Many
 * containers are pinned to the bottom left, which puts their lower left corner at zero and makes
 * those numbers easy to derive.
 */
namespace Engine.Tests;

public class LayoutTests
{
    [Fact]
    public void A_column_is_as_large_as_its_children_and_puts_them_below_each_other()
    {
        Node a, b, badge;
        var column = new Column(gap: 10)
        {
            Children =
            [
                (a = new Node { Size = new(100, 50) }),
                new Pulse(),
                (b = new Node { Size = new(60, 30) }),
                new Node { Size = new(500, 500), Active = false },
                (badge = new Node { PinnedTo = Anchors.TopRight, Size = new(20, 20) }),
            ],
        };
        column.Padding = new EdgeInsets(5, 6, 7, 8);
        column.PinnedTo = Anchors.BottomLeft;

        // The padding is given as left, top, right, bottom: 5 + 7 adds 12 to the width and 6 + 8
        // adds 14 to the height. The behaviour, the inactive node and the pinned badge take no
        // space and add no gap.
        Assert.Equal(new(100 + 12, 50 + 10 + 30 + 14), column.Size);
        AssertBox(a, 5, 48, 100, 50);
        // Centred in the content width, 5 + (100 - 60) / 2 = 25. The badge is placed against the
        // outer corner instead, ignoring the padding: 112 - 20 = 92 and 104 - 20 = 84.
        AssertBox(b, 25, 8, 60, 30);
        AssertBox(badge, 92, 84, 20, 20);

        a.Height = 70;
        // Position moves a child away from its place in the layout, here 3 upwards, without
        // changing the size of the column.
        b.Position = new(0, 3);
        AssertBox(b, 25, 11, 60, 30);
        Assert.Equal(124, column.Height);
        a.Destroy();
        // With the child its gap goes too.
        Assert.Equal(30 + 14, column.Height);
    }

    /// <summary>
    /// The children and the gap take 160, so 240 remain. Centred, the first starts at 120 and the
    /// second at 120 + 100 + 10 = 230. Stretch puts the remaining space between them, and the
    /// second ends at 400.
    /// </summary>
    public static TheoryData<string, Layout, float[]> Lines => new()
    {
        // Start and length of two children of 100 and 50 in a space of 400.
        { "start", new Row(10) { Justify = Alignment.Start }, [0, 100, 110, 50] },
        { "centre", new Row(10), [120, 100, 230, 50] },
        { "end", new Row(10) { Justify = Alignment.End }, [240, 100, 350, 50] },
        { "spread", new Row(10) { Justify = Alignment.Stretch }, [0, 100, 350, 50] },
        { "column: start", new Column(10) { Justify = Alignment.Start }, [0, 100, 110, 50] },
        { "column: centre", new Column(10), [120, 100, 230, 50] },
        { "column: spread", new Column(10) { Justify = Alignment.Stretch }, [0, 100, 350, 50] },
    };

    [Theory]
    [MemberData(nameof(Lines))]
    public void Rows_and_columns_justify_their_children(string name, Layout line, float[] expected)
    {
        line.Name = name;
        var isRow = line is Row;
        line.Size = new(400);
        Node[] children = [new() { Size = new(100) }, new() { Size = new(50) }];
        line.Children = children;
        var actual = children.SelectMany(child =>
        {
            var (_, min, max) = Corners(child, line);
            // A column begins at the top while Y grows upwards, so its children are measured from
            // the top edge. That way rows and columns share the same expected numbers.
            return isRow ? new[] { min.X, max.X - min.X } : [400 - max.Y, max.Y - min.Y];
        });
        Assert.Equal(expected, actual);
    }

    [Fact]
    public void Children_with_Grow_share_the_remaining_space_in_proportion()
    {
        Node first, second;
        var row = new Row(10) { Children = [(first = new Node { Grow = 1 }), new Node { Size = new(80, 20) }, (second = new Node { Grow = 2 })] };
        row.Align = Alignment.Stretch;
        row.PinnedTo = Anchors.BottomLeft;
        row.Size = new(400, 60);
        // 400 less the fixed 80 and two gaps of 10 leaves 300, shared 1 to 2 as 100 and 200. The
        // second begins at 100 + 10 + 80 + 10 = 200.
        AssertBox(first, 0, 0, 100, 60);
        AssertBox(second, 200, 0, 200, 60);
    }

    [Fact]
    public void A_text_wraps_at_the_width_that_its_column_or_row_leaves()
    {
        const string Long = "The mill grinds souls all night while the figures sleep on the flour sacks.";
        Label text;
        Node below;
        var column = new Column { Children = [(text = new Label(Long)), (below = new Node { Size = new(10, 10) })] };
        column.PinnedTo = Anchors.BottomLeft;
        Assert.Single(text.Layout.Lines);

        column.Width = 300;
        var lines = text.Layout.Lines.Count;
        Assert.InRange(lines, 3, 6);
        // The label is as wide as its longest line, not as the column, so it may stay below 300.
        Assert.InRange(text.Width, 200, 300);
        Assert.Equal(column.Height, text.Height + 10);
        // The small node stays centred, (300 - 10) / 2 = 145.
        AssertBox(below, 145, 0, 10, 10);

        text.Text = "Short.";
        Assert.Single(text.Layout.Lines);
        Assert.True(column.Height < 100);

        // In a row the text gets the width that the icon leaves.
        var row = new Row(10) { Width = 300 };
        row.Add(new Node { Size = new(50, 50) });
        row.Add(text);
        text.Text = Long;
        // The icon and the gap leave 300 - 50 - 10 = 240. The text is narrower than in the column,
        // so it can't need fewer lines than before.
        Assert.InRange(text.Width, 150, 240);
        Assert.True(text.Layout.Lines.Count >= lines);
        Assert.Equal(text.Height, row.Height);
    }

    [Fact]
    public void A_grid_takes_as_many_columns_as_fit()
    {
        var grid = new Grid(gap: 10) { PinnedTo = Anchors.BottomLeft };
        Node[] cards = [.. Enumerable.Range(0, 7).Select(_ => new Node { Size = new(100, 50) })];
        grid.Children = cards;
        // Without a given width all the cards stand in one row.
        Assert.Equal(new(7 * 110 - 10, 50), grid.Size);
        grid.Width = 330;
        // Three columns need 320 and four would need 430, so 330 gives three. Seven cards fill
        // three rows, 3 * 50 + 2 * 10 = 170 high.
        Assert.Equal(new(330, 170), grid.Size);
        // The 10 left over are split between both sides, hence the 5. The single card of the last
        // row starts at the left column and isn't centred.
        AssertBox(cards[0], 5, 120, 100, 50);
        AssertBox(cards[5], 225, 60, 100, 50);
        AssertBox(cards[6], 5, 0, 100, 50);
    }

    [Fact]
    public void A_stack_grows_with_its_content()
    {
        Label text;
        var panel = new Stack(new EdgeInsets(20)) { Children = [(text = new Label("Hm.") { MaxSize = new(200, float.PositiveInfinity) })] };
        var small = panel.Size;
        text.Text = "A much longer thought, told to the whole barn.";
        // The text may be up to 200 wide and the padding adds 20 on each side, so the panel ends
        // at 240.
        Assert.True(panel.Width is > 200 and <= 240 && panel.Height > small.Y);
        panel.Size = new(500, 300);
        // A panel with a fixed size keeps it and centres the text, here at half of 500 x 300.
        Assert.Equal(new(250, 150), text.CanvasCenter - panel.LocalToCanvas(panel.Bounds.Min));
    }

    [Fact]
    public void Layouts_stretch_across_a_column_by_default_and_other_nodes_keep_their_size()
    {
        Node picture, narrow;
        Row row;
        var column = new Column
        {
            PinnedTo = Anchors.BottomLeft,
            Size = new(400, 300),
            Children = [(row = new Row { Height = 50 }), (picture = new Node { Size = new(100, 100) }), (narrow = new Row { Height = 50, MaxSize = new(200, 50) })],
        };
        // The children are 200 high together and are centred in 300, so the first one starts 50
        // below the top. MaxSize stops the last row from stretching beyond 200, and it is centred
        // instead.
        AssertBox(row, 0, 200, 400, 50);
        AssertBox(picture, 150, 100, 100, 100);
        AssertBox(narrow, 100, 50, 200, 50);

        column.Align = Alignment.Start;
        // Without stretching, an empty row falls back to the width of its content, which is 0.
        Assert.Equal(0, row.Width);
        AssertBox(picture, 0, 100, 100, 100);
    }

    [Fact]
    public void A_row_reserves_less_space_for_a_child_with_a_smaller_LayoutScale()
    {
        Stack card;
        Node picture, next;
        var row = new Row(10)
        {
            PinnedTo = Anchors.BottomLeft,
            Children =
            [
                (card = new Stack { Size = new(200, 300), LayoutScale = .5f, Children = [(picture = new Node { Size = new(40, 40) })] }),
                (next = new Node { Size = new(50, 50) }),
            ],
        };
        // The card counts as 100 x 150, so the row is 100 + 10 + 50 wide.
        Assert.Equal(new(160, 150), row.Size);
        AssertBox(card, 0, 0, 100, 150);
        // LayoutScale also shrinks what is inside the card: the picture appears as 20 x 20,
        // centred at (100 - 20) / 2 = 40 and (150 - 20) / 2 = 65.
        AssertBox(picture, 40, 65, 20, 20);
        AssertBox(next, 110, 50, 50, 50);
        // Scaling doesn't move the neighbours.
        card.Scale = new(2);
        AssertBox(next, 110, 50, 50, 50);
    }

    [Fact]
    public void Children_that_do_not_fit_into_a_wrapping_row_continue_on_the_next_line()
    {
        var row = new WrappingRow(10) { PinnedTo = Anchors.BottomLeft };
        Node[] tags = [.. new[] { 100, 120, 80, 500 }.Select(width => new Node { Size = new(width, 40) })];
        row.Children = tags;
        // On one line the tags need 800 and three gaps of 10.
        Assert.Equal(new(830, 40), row.Size);
        row.Width = 310;
        // At 310 the first two tags take 230 and the third would make it 320, so it moves down.
        // The last is wider than the row and gets a line to itself. Three lines of 40 and two gaps
        // make 140.
        Assert.Equal(140, row.Height);
        // Each line is centred by itself: (310 - 230) / 2 = 40, and (310 - 80) / 2 = 115 for the
        // tag alone on the second line.
        AssertBox(tags[0], 40, 100, 100, 40);
        AssertBox(tags[2], 115, 50, 80, 40);
    }

    [Fact]
    public void Nodes_are_not_measured_again_when_only_a_position_changes()
    {
        using var stage = new TestStage();
        var counters = Enumerable.Range(0, 50).Select(_ => new Counter()).ToArray();
        var column = new Column();
        // Puts each counter inside three nested layouts. If every level measured its content
        // several times, the calls would multiply with the depth.
        foreach (var counter in counters)
            column.Add(new Stack { Children = [new Row { Children = [new Stack { Children = [counter] }] }] });
        stage.Show(column);
        stage.Step(10);
        var measured = counters.Sum(counter => counter.Measured);
        // At least one measurement for each of the 50 counters proves that they were reached, and
        // 200 allows an average of four.
        Assert.InRange(measured, 50, 200);
        column.Position = new(10, 10);
        stage.Step(10);
        Assert.Equal(measured, counters.Sum(counter => counter.Measured));
    }

    static void AssertBox(Node node, float left, float bottom, float width, float height)
    {
        var (name, min, max) = Corners(node, null);
        // The name is the same on both sides and thus can't fail; it shows in the message which
        // node was wrong.
        Assert.Equal((name, new Vector2(left, bottom), new Vector2(width, height)), (name, min, max - min));
    }

    /// <summary>
    /// Returns the lower left and upper right corner, relative to the lower left corner of the
    /// given node, or in plain canvas coordinates if that is null.
    /// </summary>
    static (string, Vector2, Vector2) Corners(Node node, Node? within)
    {
        var (min, max) = (node.LocalToCanvas(node.Bounds.Min), node.LocalToCanvas(node.Bounds.Max));
        var origin = within is null ? Vector2.Zero : within.LocalToCanvas(within.Bounds.Min);
        return (node.Name, min - origin, max - origin);
    }

    /// <summary>
    /// A child that is no node with a size, to show that a layout passes over it.
    /// </summary>
    sealed class Pulse : Behaviour;

    sealed class Counter : Node
    {
        public int Measured { get; private set; }

        protected override Vector2 MeasureContent(float width)
        {
            Measured++;
            return new(30, 10);
        }

        /// <summary>Uses the canvas, because a node is only measured when something is drawn.</summary>
        protected override void OnDraw(DrawContext context) => _ = context.Canvas;
    }
}
