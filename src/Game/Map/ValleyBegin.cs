namespace Brindlefog;

/// <summary>What stands where the valley begins, and stays there: over a house it would be in the way.</summary>
sealed class ValleyBegin : Node, IScrolledAlong
{
    readonly Valley valley;

    public ValleyBegin(Valley valley)
    {
        this.valley = valley;
        PinnedTo = Anchors.TopLeft;
        Size = Vector2.Zero;
    }

    /// <summary>By now the valley has moved.</summary>
    protected override void OnLateUpdate() => Position = new(-valley.Scroll, 0);
}
