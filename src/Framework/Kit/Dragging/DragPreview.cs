namespace Brindlefog.Framework;

/// <summary>
/// The copy of a dragged item under the pointer: a little larger, tilted, and in front of everything. It is destroyed when its screen
/// closes.
/// </summary>
public sealed class DragPreview : DragDropHandle, ITemporaryOverlay
{
    const double ReturnDuration = .2;

    readonly Vector2 startPosition;
    readonly Vector2 startScale;

    public DragPreview(Node copy, Node source, Node screen)
        : base(new Node { PinnedTo = Anchors.Fill, Children = [new Shadow { PinnedTo = Anchors.Fill }, copy] })
    {
        ZIndex = Layers.Dragged;
        Size = source.Size;
        copy.Fill();
        screen.Add(this);
        startPosition = source.CanvasCenter;
        // As large as the item appears where it was picked up.
        startScale = new(GetCanvasScale(source) / GetCanvasScale(screen));
        Scale = startScale;
        CanvasPosition = startPosition;
        if (!IsActiveInTree)
            return;
        this.ScaleTo(startScale * 1.06f, .1).InRealTime();
        this.RotateTo(-5, .1).InRealTime();
    }

    /// <summary>Flies back to where the item was picked up, and is destroyed there.</summary>
    /// <param name="arrived">Called at the end, even if the flight was cut short.</param>
    public void FlyBack(Action? arrived = null)
    {
        StopFollowing();
        Lifetime.Register(() => arrived?.Invoke());
        if (!IsActiveInTree)
        {
            Destroy();
            return;
        }
        new Sequence(this)
            .Append(this.FlyTo(startPosition, ReturnDuration, Ease.InOutQuad)).Join(this.ScaleTo(startScale, ReturnDuration)).Join(this.RotateTo(0, ReturnDuration))
            .Call(Destroy).InRealTime().Start();
    }

    protected override void OnDeactivated() => Destroy();

    static float GetCanvasScale(Node node) => Vector2.Distance(node.LocalToCanvas(Vector2.UnitY), node.LocalToCanvas(Vector2.Zero));

    sealed class Shadow : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawShadow(8, 26, Size.X - 6, Size.Y - 6, 26, strength: 1.3f * context.Alpha);
    }
}
