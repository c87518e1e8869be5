namespace Brindlefog.Framework;

/// <summary>
/// Draws a dark, blurred snapshot of the world behind a screen. That is cheaper than the world itself and doesn't distract. The snapshot
/// is taken when the screen appears, and all screens share the latest one.
/// </summary>
public sealed class GrabMap : Node
{
    /// <summary>Height of the snapshot in pixels. So few that it looks blurred when it is enlarged.</summary>
    const float SnapshotHeight = 256;

    /// <summary>The snapshot is reused if the camera has moved by less than this fraction of the visible width.</summary>
    const float ReuseDistance = 1 / 9f;

    static readonly SKColor tint = new(102, 102, 102);

    // Each thread has its own stage.
    [ThreadStatic]
    static Snapshot? latest;

    public GrabMap() => this.Fill();

    protected override void OnCreated()
    {
        if (FindAncestor<View>() is { } view)
        {
            view.OnVisibilityStateChanged += state =>
            {
                if (state == View.VisibilityState.Visible)
                    Grab();
            };
        }
        Grab();
    }

    protected override void OnDraw(DrawContext context) =>
        latest?.Picture.PaintCovering(context.Canvas, SKRect.Create(Size.X, Size.Y), context.Alpha, ColorFilters.Tint(tint));

    void Grab()
    {
        // The screen that contains the world may just have been deactivated in favour of this one.
        var worlds = Stage!.Root.FindDescendants<WorldView>().Where(world => world.Active && world.Size.X > 0 && world.Size.Y > 0);
        if (worlds.OrderByDescending(world => world.IsActiveInTree).FirstOrDefault() is not { } world)
            return;
        var visibleWidth = world.Size.X / world.Zoom;
        if (latest?.World == world && Vector2.Distance(latest.Camera, world.CameraPosition) < visibleWidth * ReuseDistance)
            return;
        var picture = Picture.FromImage(Stage.RenderToImage(world, SnapshotHeight / world.Size.Y));
        latest?.Picture.Dispose();
        latest = new(world, world.CameraPosition, picture);
        Invalidate();
    }

    sealed record Snapshot(WorldView World, Vector2 Camera, Picture Picture);
}
