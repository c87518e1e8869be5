namespace Brindlefog.Framework;

/// <summary>
/// The copy of a dragged item under the pointer: a little larger, tilted, and above everything. It is destroyed when its screen closes.
/// </summary>
public sealed class DragPreview : DragDropHandle, ITemporaryOverlay
{
    const double FlightBack = .2;

    readonly Vector2 home;
    readonly Vector2 homeScale;

    public DragPreview(Node copy, Node source, Node screen) : base(new Node { PinnedTo = Anchors.Fill, Children = [new Shadow { PinnedTo = Anchors.Fill }, copy] })
    {
        ZIndex = Layers.Dragged;
        Size = source.Size;
        copy.Fill();
        screen.Add(this);
        home = source.CanvasCenter;
        // As large as the item appears where it was picked up.
        homeScale = new(Enlarged(source) / Enlarged(screen));
        Scale = homeScale;
        CanvasPosition = home;
        if (!IsActiveInTree)
            return;
        this.ScaleTo(homeScale * 1.06f, .1).InRealTime();
        this.RotateTo(-5, .1).InRealTime();
    }

    /// <summary>Flies back to where the item was picked up, and is destroyed there.</summary>
    /// <param name="arrived">Called at the end, even if the flight was cut short.</param>
    public void Return(Action? arrived = null)
    {
        LetGo();
        Lifetime.Register(() => arrived?.Invoke());
        if (!IsActiveInTree)
        {
            Destroy();
            return;
        }
        new Sequence(this)
            .Append(this.FlyTo(home, FlightBack, Ease.InOutQuad)).Join(this.ScaleTo(homeScale, FlightBack)).Join(this.RotateTo(0, FlightBack))
            .Call(Destroy).InRealTime().Start();
    }

    protected override void OnDeactivated() => Destroy();

    static float Enlarged(Node node) => Vector2.Distance(node.LocalToCanvas(Vector2.UnitY), node.LocalToCanvas(Vector2.Zero));

    sealed class Shadow : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawShadow(8, 26, Size.X - 6, Size.Y - 6, 26, 1.3f * context.Alpha);
    }
}
