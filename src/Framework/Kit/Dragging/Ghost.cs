namespace Brindlefog.Framework;

/// <summary>
/// What hangs on the pointer while something is dragged: a copy of it, a little larger, askew, above everything. It takes the
/// pointer from nobody, and it goes when its screen does.
/// </summary>
public sealed class Ghost : Node, IPassingCover
{
    const int AboveEverything = 1500;
    const double FlightBack = .2;

    readonly Vector2 home;
    readonly Vector2 homeScale;
    bool isLeaving;

    /// <param name="copy">What it looks like.</param>
    /// <param name="source">What was picked up.</param>
    /// <param name="screen">Where it is dragged about.</param>
    public Ghost(Node copy, Node source, Node screen)
    {
        Order = AboveEverything;
        LetsPointerThrough = true;
        Size = source.Size;
        copy.Fill();
        Children = [new Shadow { PinnedTo = Anchors.Fill }, copy];
        screen.Add(this);
        home = source.CanvasCenter;
        // As large as the thing looks where it lies.
        homeScale = new(Enlarged(source) / Enlarged(screen));
        Scale = homeScale;
        CanvasPosition = home;
        if (!IsActive)
            return;
        this.ScaleTo(homeScale * 1.06f, .1).InRealTime();
        this.RotateTo(-5, .1).InRealTime();
    }

    public void Follow(Vector2 pointer)
    {
        if (!isLeaving)
            CanvasPosition = pointer;
    }

    /// <summary>Nobody wanted it: it flies home and is gone.</summary>
    /// <param name="arrived">Called when it is there, also when it was cut short.</param>
    public void Return(Action? arrived = null)
    {
        isLeaving = true;
        Lifetime.Register(() => arrived?.Invoke());
        if (!IsActive)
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
            context.Canvas.Shadow(8, 26, Size.X - 6, Size.Y - 6, 26, 1.3f * context.Alpha);
    }
}
