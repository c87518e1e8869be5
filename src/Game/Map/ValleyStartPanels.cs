namespace Brindlefog;

/// <summary>Panels at the left end of the valley. They scroll with it, because they would cover houses otherwise.</summary>
sealed class ValleyStartPanels : Node, IScrollsWithWorld
{
    readonly Valley valley;

    public ValleyStartPanels(Valley valley)
    {
        this.valley = valley;
        PinnedTo = Anchors.TopLeft;
        Size = Vector2.Zero;
    }

    /// <summary>In the late update, because the valley has scrolled by then.</summary>
    protected override void OnLateUpdate() => Position = new(-valley.ScrollOffset, 0);
}
