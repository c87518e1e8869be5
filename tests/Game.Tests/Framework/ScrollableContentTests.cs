namespace Brindlefog.Tests;

public sealed class ScrollableContentTests : IDisposable
{
    // One unit of the world is 120 canvas units, and 16 by 9 are visible: so the camera can move from -12 to 12.
    readonly TestStage stage = new();
    readonly ScrollableContent camera = new(new(new(-20, -4.5f), new(20, 4.5f))) { ElasticOverlapPadding = new(2, 1), Inertia = .3f };

    public ScrollableContentTests() => stage.Show(new WorldView { VisibleSize = new(16, 9), Children = [camera] });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_world_follows_the_pointer_and_swings_on_when_it_is_let_go()
    {
        stage.Drag(new(1200, 500), new Vector2(960, 500));
        Assert.Equal(2, camera.Camera.X, .01f);
        stage.Release();
        stage.Wait(1.2);
        Assert.InRange(camera.Camera.X, 3, 12);

        var rest = camera.Camera;
        stage.Wait(.5);
        Assert.Equal(rest, camera.Camera);
        Assert.False(camera.IsAtLeft || camera.IsAtRight);
    }

    [Fact]
    public void Who_holds_the_world_still_before_letting_go_throws_nothing()
    {
        stage.Drag(new(1200, 500), new Vector2(960, 500));
        stage.Wait(.5);
        stage.Release();
        stage.Wait(1);
        Assert.Equal(2, camera.Camera.X, .01f);
    }

    [Fact]
    public void A_push_lets_it_swing_as_a_drag_does_but_not_away_from_where_it_is_held()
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
    public void Beyond_an_edge_it_gets_harder_and_the_camera_comes_back()
    {
        for (var i = 0; i < 6; i++)
        {
            stage.Drag(new(1800, 500), new Vector2(100, 500));
            if (i < 5)
                stage.Release();
        }
        Assert.InRange(camera.Camera.X, 12.5f, 14);
        stage.Release();
        stage.Wait(2);
        Assert.Equal(12, camera.Camera.X, .01f);
        Assert.True(camera.IsAtRight);
        Assert.Equal(0, camera.Camera.Y, .01f);
    }

    [Fact]
    public void A_locked_camera_goes_to_its_place_and_ignores_the_player()
    {
        stage.Press(new Vector2(900, 500));
        camera.LockPosition(new(5, 1));
        stage.MovePointer(new Vector2(300, 500));
        stage.Wait(2);
        Assert.Equal(0, Vector2.Distance(new(5, 1), camera.Camera), .01f);
        stage.Release();

        camera.UnlockPosition();
        stage.Wait(2);
        Assert.Equal(0, Vector2.Distance(new(5, 0), camera.Camera), .01f);
    }

    [Fact]
    public void Standing_time_and_a_vanished_window_leave_the_camera_a_place()
    {
        stage.Drag(new(1200, 500), new Vector2(960, 500));
        stage.Step(1, seconds: 0);
        stage.Loop.TimeScale = 0;
        stage.Step(3);
        stage.Loop.TimeScale = 1;
        camera.Parent!.Size = Vector2.Zero;
        stage.Step(3);
        stage.Release();
        stage.Step(3);
        Assert.True(float.IsFinite(camera.Camera.X + camera.Camera.Y));
    }
}
