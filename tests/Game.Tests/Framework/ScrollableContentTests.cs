/*
 * Checks how the camera of a ScrollableContent reacts to drags, pushes, locks and edges. Every
 * test starts with the camera at the centre of a world 40 wide and 9 high, moves it through the
 * stage or by a direct call, lets time pass and then reads its position. Expected positions are in
 * world units, while pointer positions are in canvas units.
 */
namespace Brindlefog.Tests;

public sealed class ScrollableContentTests : IDisposable
{
    // One unit of the world is 120 canvas units, and 16 by 9 are visible: so the camera can move from -12 to 12.
    readonly TestStage stage = new();
    /// <summary>
    /// The world is exactly as high as the view, so vertically the camera has no room and comes to
    /// rest at 0. Beyond an edge the padding allows up to 2 units horizontally and 1 vertically.
    /// </summary>
    readonly ScrollableContent camera = new(new(new(-20, -4.5f), new(20, 4.5f))) { ElasticOverlapPadding = new(2, 1), Inertia = .3f };

    public ScrollableContentTests() => stage.Show(new WorldView { VisibleSize = new(16, 9), Children = [camera] });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_camera_follows_a_drag_and_keeps_moving_for_a_moment_after_the_release()
    {
        // The pointer moves 240 canvas units to the left, which moves the camera 2 units to the
        // right.
        stage.Drag(new(1200, 500), new Vector2(960, 500));
        Assert.Equal(2, camera.Camera.X, .01f);
        stage.Release();
        stage.Wait(1.2);
        // More than the 2 units of the drag itself, so the camera must have glided on.
        Assert.InRange(camera.Camera.X, 3, 12);

        // After 1.2 seconds the glide is over, and the position must not change any more.
        var stopped = camera.Camera;
        stage.Wait(.5);
        Assert.Equal(stopped, camera.Camera);
        Assert.False(camera.IsAtLeft || camera.IsAtRight);
    }

    [Fact]
    public void The_camera_stops_at_once_if_the_pointer_rested_before_the_release()
    {
        stage.Drag(new(1200, 500), new Vector2(960, 500));
        // The pause uses up the speed of the drag, so the release starts no glide.
        stage.Wait(.5);
        stage.Release();
        stage.Wait(1);
        Assert.Equal(2, camera.Camera.X, .01f);
    }

    [Fact]
    public void A_push_moves_the_camera_unless_its_position_is_locked()
    {
        camera.Push(new(20, 0));
        stage.Wait(1);
        Assert.InRange(camera.Camera.X, 1, 6);

        camera.LockPosition(Vector2.Zero);
        camera.Push(new(20, 0));
        stage.Wait(2);
        Assert.Equal(0, camera.Camera.X, .01f);
    }

    [Fact]
    public void Dragging_the_camera_beyond_an_edge_meets_resistance_and_it_returns_after_the_release()
    {
        for (var i = 0; i < 6; i++)
        {
            // Each drag covers 1700 canvas units, a good 14 world units, so the first one already
            // reaches the edge at 12.
            stage.Drag(new(1800, 500), new Vector2(100, 500));
            // The last drag stays held, because a release would let the camera return before its
            // overlap is measured.
            if (i < 5)
                stage.Release();
        }
        // The edge is at 12 and the padding is 2, so 14 is the furthest it may go.
        Assert.InRange(camera.Camera.X, 12.5f, 14);
        stage.Release();
        stage.Wait(2);
        Assert.Equal(12, camera.Camera.X, .01f);
        Assert.True(camera.IsAtRight);
        Assert.Equal(0, camera.Camera.Y, .01f);
    }

    [Fact]
    public void A_camera_that_was_stopped_by_an_edge_stays_there_when_the_view_shrinks()
    {
        stage.Drag(new(1800, 500), new Vector2(100, 500));
        stage.Release();
        stage.Wait(2);
        // The smaller view below widens the range to 16 on each side. Left-over speed or a
        // remembered target beyond 12 would now carry the camera on.
        Assert.Equal(12, camera.Camera.X, .01f);
        ((WorldView)camera.Parent!).VisibleSize = new(8, 4.5f);
        stage.Wait(1);
        Assert.Equal(12, camera.Camera.X, .01f);
    }

    [Fact]
    public void A_locked_camera_moves_to_its_position_and_ignores_drags()
    {
        // The drag begins before the lock, so the lock has to override a pointer that is already
        // down.
        stage.Press(new Vector2(900, 500));
        camera.LockPosition(new(5, 1));
        stage.MovePointer(new Vector2(300, 500));
        stage.Wait(2);
        Assert.Equal(0, Vector2.Distance(new(5, 1), camera.Camera), .01f);
        stage.Release();

        // The locked position may lie outside the range, here at a height of 1. Once unlocked, the
        // camera returns to the nearest allowed point, (5, 0).
        camera.UnlockPosition();
        stage.Wait(2);
        Assert.Equal(0, Vector2.Distance(new(5, 0), camera.Camera), .01f);
    }

    [Fact]
    public void The_camera_position_stays_finite_when_time_stops_or_the_view_has_no_size()
    {
        stage.Drag(new(1200, 500), new Vector2(960, 500));
        // A frame without duration, in the middle of a drag, would make a speed calculated as
        // distance by time infinite or undefined.
        stage.Step(1, seconds: 0);
        stage.Loop.TimeScale = 0;
        stage.Step(3);
        stage.Loop.TimeScale = 1;
        camera.Parent!.Size = Vector2.Zero;
        stage.Step(3);
        stage.Release();
        stage.Step(3);
        // One check covers both coordinates, as a sum with an infinite or undefined part is never
        // finite.
        Assert.True(float.IsFinite(camera.Camera.X + camera.Camera.Y));
    }
}
