/*
 * Checks two promises about whole screens: a destroyed one can be garbage collected, and its
 * controls fit the window at any of the listed sizes. Both tests show the nested Screen, which has
 * a button, a text input and a scroll area. The memory test uses five of them through Visit, which
 * hands back only weak references, and then forces a collection.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class ScreenTests
{
    [Fact]
    public void A_destroyed_screen_is_garbage_collected()
    {
        using var stage = new TestStage(640, 360);
        var screens = Enumerable.Range(0, 5).Select(_ => Visit(stage)).ToList();
        // New input and a new frame follow the last visit, so the stage has moved on from the
        // destroyed screens before memory is collected.
        stage.MovePointer(new Vector2(1, 1));
        stage.Click(new Vector2(1, 1));
        stage.TakeScreenshot().Dispose();
        GC.Collect();
        // Objects with finalizers are freed only by a collection that runs after their finalizers,
        // hence the second Collect.
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.DoesNotContain(screens, screen => screen.IsAlive);
    }

    public static TheoryData<int, int> Windows => new() { { 640, 360 }, { 1024, 768 }, { 3840, 2160 }, { 3440, 1440 }, { 700, 1200 } };

    [Theory]
    [MemberData(nameof(Windows))]
    public void Controls_stay_inside_the_window_and_undistorted_at_every_window_size(int width, int height)
    {
        using var stage = new TestStage();
        var clicks = 0;
        var screen = stage.Show(new Screen { Close = () => clicks++ });
        stage.Window.Resize(width, height);
        stage.Step();
        stage.SendInput(new WindowMinimised());
        stage.Step(5);
        stage.SendInput(new WindowRestored());
        foreach (var node in screen.FindDescendants<Control>())
        {
            var (min, max) = (stage.Stage.ToWindow(node.LocalToCanvas(node.Bounds.Min)), stage.Stage.ToWindow(node.LocalToCanvas(node.Bounds.Max)));
            Assert.True(min.X >= 0 && min.Y >= 0 && max.X <= width && max.Y <= height, $"{node} lies from {min} to {max}");
            // Equal ratios of width to height in canvas and window units mean that scaling did not
            // distort the control.
            Assert.Equal(node.Width / node.Height, (max - min).X / (max - min).Y, .01f);
        }
        stage.Click(screen.Button);
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Without inlining, the local variable for the screen ends with this method's frame. In the
    /// caller's frame it could keep the screen alive during the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Visit(TestStage stage)
    {
        var screen = stage.Show(new Screen());
        stage.Click(screen.Button);
        stage.Click(screen.Input);
        stage.Type("abc");
        stage.Drag(screen.List.CanvasPosition, screen.List.CanvasPosition + new Vector2(0, 100));
        stage.Release();
        // The fade, the looping sequence and the timer are still running when the screen is
        // destroyed after .3 seconds, so the test also covers references held by unfinished
        // animations.
        screen.List.FadeTo(0, 100);
        new Sequence(screen).Append(screen.Button.ScaleTo(2, 100)).Loop().Start();
        screen.Every(.1, () => { });
        stage.Wait(.3);
        screen.Destroy();
        stage.Step(2);
        return new(screen);
    }

    sealed class Screen : Node
    {
        public Screen()
        {
            PinnedTo = Anchors.Fill;
            ZIndex = 3000;
            // Close is set by the object initializer, after this constructor has run. The lambda
            // therefore reads it at the click, and a screen without it ignores the click.
            Children =
            [
                (Button = new PlainButton { PinnedTo = Anchors.TopRight, Size = new(200, 90), Clicked = () => Close?.Invoke() }),
                new Column(20)
                {
                    Children =
                    [
                        (Input = new TextInput { Size = new(600, 80) }),
                        (List = new ScrollArea { Size = new(600, 500), Content = new Node { Height = 3000 } }),
                    ],
                },
            ];
        }

        public Action? Close { get; init; }

        public Button Button { get; }

        public TextInput Input { get; }

        public ScrollArea List { get; }
    }

    sealed class PlainButton : Button;
}
