/*
 * Tests the view that shows a world, measured in its own units, on the canvas. The constructor
 * shows one WorldView on a stage whose canvas centre is (960, 540), and the tests compare
 * converted positions or read pixel colours at converted points. They cover the camera, the fit to
 * window sizes, the drawing order by height and ZIndex, and canvas-sized children inside the
 * world.
 */
namespace Engine.Tests;

public class WorldViewTests : IDisposable
{
    readonly TestStage stage = new();
    readonly WorldView world;

    public WorldViewTests() => world = stage.Show(new WorldView());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void World_and_canvas_positions_are_converted_according_to_the_camera()
    {
        var unit = new Node { Position = new(8, 3.2f) };
        world.Add(unit);
        // At first a world unit is 120 canvas units: 960 + 8 x 120 = 1920, and 3.2 x 120 = 384.
        Assert.Equal(new(1920, 540 + 384), unit.CanvasPosition);
        Assert.Equal(new(-8, 0), world.CanvasToWorld(new(0, 540)));

        world.CameraPosition = new(8, 0);
        world.VisibleSize = new(0, 5.4f);
        // 1080 / 5.4 = 200. The width of 0 sets no limit, so the height alone decides the zoom.
        Assert.Equal(200, world.Zoom, .01f);
        Assert.Equal(new(960, 540 + 640), unit.CanvasPosition);
        var point = world.CanvasToWorld(new(100, 200));
        Assert.True(Vector2.Distance(new(100, 200), world.WorldToCanvas(point)) < .01f);
    }

    [Fact]
    public void The_whole_battlefield_is_visible_at_every_window_size()
    {
        foreach (var (width, height) in ((int, int)[])[(1024, 768), (1920, 1080), (3440, 1440), (640, 360)])
        {
            stage.Window.Resize(width, height);
            stage.Step();
            // Two opposite corners are enough, because the battlefield is an upright rectangle
            // around the origin. Half a pixel is allowed for rounding.
            foreach (var corner in (Vector2[])[-WorldView.BattlefieldSize / 2, WorldView.BattlefieldSize / 2])
            {
                var pixel = stage.Stage.ToWindow(world.WorldToCanvas(corner));
                Assert.True(pixel.X > -.5f && pixel.Y > -.5f && pixel.X < width + .5f && pixel.Y < height + .5f, $"{corner} lies at {pixel} of {width} x {height}");
            }
        }
    }

    [Fact]
    public void Nodes_further_down_are_drawn_in_front_unless_their_ZIndex_differs()
    {
        var far = new Square(SKColors.Red) { Position = new(0, 1) };
        var near = new Square(SKColors.Blue) { Position = new(0, .5f) };
        // Its parent is at y = 2, so the square lands at (0, 1). Without its ZIndex it would be
        // hidden by the two large squares.
        var number = new Square(SKColors.Lime) { Size = new(.5f), ZIndex = 1, Position = new(0, -1) };
        var ground = new Square(SKColors.Gray) { Size = new(9), ZIndex = -1, Position = new(0, -3) };
        // The near square is added before the far one, so the order of adding can't explain why it
        // is in front.
        world.Add([near, new Node { Position = new(0, 2), Children = [number] }, far, ground]);
        stage.Show(new Square(SKColors.Yellow) { Size = new(10) });
        Assert.Equal([SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.Gray, SKColors.Yellow], GetColors());
        near.Position = new(0, 1.5f);
        // Moved up to 1.5, the near square is now further up than the far one at 1, so red wins
        // where both overlap.
        Assert.Equal([SKColors.Red, SKColors.Lime, SKColors.Red, SKColors.Gray, SKColors.Yellow], GetColors());

        IEnumerable<SKColor> GetColors()
        {
            stage.Step();
            // In order: the far square alone, the number, the overlap of far and near, the ground
            // alone, and the node shown over the world.
            Vector2[] points = [new(-.9f, 1.8f), new(0, 1.1f), new(-.9f, 1), new(0, -2), new(0, 0)];
            return points.Select(point => stage.ColorAt(world.WorldToCanvas(point))).ToList();
        }
    }

    [Fact]
    public void Children_of_a_WorldCanvas_are_measured_in_canvas_units()
    {
        Node bar;
        world.Add(new Node { Position = new(1, 0), Children = [new WorldCanvas { Children = [(bar = new Node { Size = new(100, 10), Position = new(0, 50) })] }] });
        // The parent's x of 1 is 120 canvas units. The bar adds half its width, 50, and its y of
        // 50 plus half its height, 5.
        Assert.True(Vector2.Distance(new(960 + 120 + 50, 540 + 55), bar.LocalToCanvas(bar.Bounds.Max)) < .01f);
    }

    sealed class Square : Node
    {
        readonly SKColor color;

        /// <summary>
        /// The size of 2 is a default that an object initializer can replace, since it runs after
        /// the constructor.
        /// </summary>
        public Square(SKColor color) => (this.color, Size) = (color, new(2));

        protected override void OnDraw(DrawContext context) => context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(color));
    }
}
