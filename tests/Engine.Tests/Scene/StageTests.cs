/*
 * Checks what the stage draws, and when it draws at all. Tests build small scenes from coloured
 * squares, run frames through TestStage, then read single pixels with ColorAt or compare the
 * window's ShownFrames counter. Further tests cover allocations per frame, rendering a node to an
 * image and the path of the Escape key. Squares without a position are centred on (960, 540), so
 * offsets from that point say which node a pixel belongs to.
 */
namespace Engine.Tests;

public class StageTests
{
    [Fact]
    public void An_unchanged_screen_is_not_redrawn()
    {
        using var stage = new TestStage();
        var square = stage.Show(new Square(SKColors.Red) { Size = new(100, 100) });
        stage.Step();
        var shown = stage.Window.ShownFrames;
        stage.Step(100);
        Assert.Equal(shown, stage.Window.ShownFrames);
        square.Alpha = .5f;
        stage.Step(3);
        // Three frames after a single change must show just one new picture.
        Assert.Equal(shown + 1, stage.Window.ShownFrames);
    }

    [Fact]
    public void Animations_on_an_inactive_screen_do_not_redraw_the_window()
    {
        using var stage = new TestStage();
        var badge = new Square(SKColors.Red) { Size = new(100, 100) };
        var screen = stage.Show(new Node { Size = new(500, 500), Children = [badge] });
        badge.ScaleTo(2, .1).Loop();
        stage.Step(3);
        screen.Active = false;
        Assert.Equal(SKColors.Black, stage.ColorAt(new(960, 540)));
        // Read after ColorAt, so that the frame which removes the screen is not counted; from here
        // on only the hidden animation could cause a redraw.
        var shown = stage.Window.ShownFrames;
        stage.Step(20);
        Assert.Equal(shown, stage.Window.ShownFrames);

        // A node that becomes visible, or moves to a hidden parent, does need a frame.
        screen.Active = true;
        stage.Step();
        Assert.Equal(shown + 1, stage.Window.ShownFrames);
        // The animation has to stop and its last change has to be drawn first, or the next count
        // would not come from the new parent alone.
        badge.StopAnimations();
        stage.Step(2);
        var hiddenParent = stage.Show(new Node { Active = false });
        stage.Step();
        shown = stage.Window.ShownFrames;
        // The badge was visible until now, so moving it under a hidden parent takes it off the
        // picture, which needs one frame.
        hiddenParent.Add(badge);
        stage.Step();
        Assert.Equal(shown + 1, stage.Window.ShownFrames);
    }

    [Fact]
    public void Updating_and_drawing_nodes_allocates_nothing()
    {
        using var stage = new TestStage();
        var world = new Node();
        for (var i = 0; i < 200; i++)
        {
            // Every 50th square gets a ZIndex of its own (0, 50, 100, 150), so drawing out of tree
            // order is measured as well.
            var square = new Square(SKColors.Blue) { Size = new(5, 5), ZIndex = i % 50 == 0 ? i : null };
            world.Add(new Spinning { Size = new(20, 20), Position = new(i, i), Children = [square] });
        }
        stage.Show(world);
        stage.MovePointer(world);
        var events = Array.Empty<InputEvent>();
        // Warms up first: lists reach their final size and the code is compiled before the
        // measurement starts.
        for (var i = 0; i < 30; i++)
            stage.Stage.RunFrame(events, .01);
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (var i = 0; i < 30; i++)
                stage.Stage.RunFrame(events, .01);
        }));
    }

    [Fact]
    public void Nodes_with_a_higher_ZIndex_lie_on_top_wherever_they_are_in_the_tree()
    {
        using var stage = new TestStage();
        stage.Show(new Node { Size = new(100, 100), ClipsChildren = true, Children = [new Square(SKColors.Red) { Size = new(300, 300), ZIndex = 3000 }] });
        stage.Show(new Square(SKColors.Blue) { Size = new(500, 500), ZIndex = 5 });
        stage.Show(new Square(SKColors.Green) { Size = new(700, 700) });
        // The red square is visible 140 units from the centre, although its clipping parent ends
        // at 50: its own ZIndex takes it out of that clip. The green one is shown last but has no
        // ZIndex, so it lies behind both others.
        Assert.Equal(SKColors.Red, stage.ColorAt(new(960 + 140, 540)));
        Assert.Equal(SKColors.Blue, stage.ColorAt(new(960 + 240, 540)));
        Assert.Equal(SKColors.Green, stage.ColorAt(new(960 + 340, 540)));
    }

    [Fact]
    public void The_whole_content_of_an_enlarged_clipping_node_is_drawn()
    {
        using var stage = new TestStage();
        // Enlarged three times, the square lies 3 * 290 = 870 units from the centre, near the
        // right edge of the canvas. Clipping to the unscaled width, which ends at 300, would cut
        // it off.
        var end = new Square(SKColors.Red) { Size = new(10, 10), Position = new(290, 0) };
        stage.Show(new Node { Size = new(600, 20), Scale = new(3), ClipsChildren = true, Children = [end] });
        Assert.Equal(SKColors.Red, stage.ColorAt(end.CanvasCenter));
    }

    [Fact]
    public void With_HasGroupOpacity_a_parent_does_not_show_through_its_children()
    {
        using var stage = new TestStage();
        var popup = stage.Show(new Square(SKColors.Blue)
        {
            Size = new(200, 200),
            Alpha = .5f,
            Children = [new Square(SKColors.Red) { Size = new(100, 100) }, new Square(SKColors.Lime) { Size = new(50, 50), Position = new(300, 0), ZIndex = 1 }],
        });
        // Without group opacity each node is blended by itself: blue gives about 128 on black, and
        // the half transparent red over it leaves about 64.
        Assert.InRange(stage.ColorAt(new(960, 540)).Blue, 60, 68);
        popup.HasGroupOpacity = true;
        // Now red covers blue completely before the whole group is blended at half strength, so no
        // blue is left and red is about 128.
        Assert.Equal(0, stage.ColorAt(new(960, 540)).Blue);
        Assert.InRange(stage.ColorAt(new(960, 540)).Red, 126, 129);
        // This child has its own ZIndex and lies outside the popup, but it must still fade with
        // the group.
        Assert.InRange(stage.ColorAt(new(960 + 300, 540)).Green, 126, 129);
    }

    [Fact]
    public void RenderToImage_draws_only_the_node_and_its_children()
    {
        using var stage = new TestStage(640, 360);
        var square = stage.Show(new Square(SKColors.Red)
        {
            Size = new(10, 20),
            Rotation = 30,
            ZIndex = 7,
            Children = [new Square(SKColors.Blue) { PinnedTo = Anchors.BottomLeft, Size = new(5, 5) }],
        });
        using var picture = stage.Stage.RenderToImage(square, 2);
        using var pixels = picture.PeekPixels();
        // The size is 10 x 20 times the scale of 2; the node's rotation and the small window have
        // no influence on the image.
        Assert.Equal(new SKSizeI(20, 40), pixels.Size);
        // Image rows run downwards, so the blue child at the lower left covers columns 0 to 9 and
        // rows 30 to 39. The other two points lie outside it.
        Assert.Equal(SKColors.Blue, pixels.GetPixelColor(2, 37));
        Assert.Equal(SKColors.Red, pixels.GetPixelColor(2, 2));
        Assert.Equal(SKColors.Red, pixels.GetPixelColor(17, 37));
    }

    [Fact]
    public void Escape_first_ends_typing_and_then_goes_back()
    {
        using var stage = new TestStage();
        var field = new Field { Size = new(100, 50) };
        // Only nodes with a handler can be clicked.
        field.Pointer.Down += _ => { };
        stage.Show(field);
        var back = 0;
        // Asks in each frame and therefore counts the frames in which going back was requested.
        stage.Show(new Watcher(() => back += stage.Stage.Keyboard.BackWasReleased ? 1 : 0));

        stage.Click(field);
        Assert.Same(field, stage.Stage.Keyboard.Focus);
        stage.PressKey(Key.Space);
        stage.PressKey(Key.Escape);
        // The first Escape was used up by leaving the field, so it must not count as going back
        // too.
        Assert.Equal(0, back);
        Assert.Null(stage.Stage.Keyboard.Focus);
        stage.PressKey(Key.Escape);
        Assert.Equal(1, back);
        stage.SendInput(new PointerUp(default, PointerButton.Back));
        Assert.Equal(2, back);
        // The second Escape is missing here because the field had lost the focus by then.
        Assert.Equal([Key.Space, Key.Escape], field.ReceivedKeys);
    }

    sealed class Square(SKColor color) : Node
    {
        /// <summary>
        /// The drawing origin is the corner of the node, not its pivot. The square has to apply
        /// context.Alpha itself; an alpha of .5 gives 127.5, rounded to 128.
        /// </summary>
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(color.WithAlpha((byte)MathF.Round(255 * context.Alpha))));
    }

    sealed class Spinning : Node
    {
        /// <summary>
        /// Changes the node in each frame, so the allocation test cannot pass by skipping the
        /// drawing.
        /// </summary>
        protected override void OnUpdate() => Rotation += 1;
    }

    sealed class Watcher(Action update) : Node
    {
        protected override void OnUpdate() => update();
    }

    sealed class Field : Node, IKeyTarget
    {
        public List<Key> ReceivedKeys { get; } = [];

        public bool AcceptsText => true;

        public bool OnKey(KeyDown key)
        {
            ReceivedKeys.Add(key.Key);
            // Reports the key as not handled, which leaves Escape free to end typing.
            return false;
        }
    }
}
