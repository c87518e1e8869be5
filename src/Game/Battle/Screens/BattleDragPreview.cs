namespace Brindlefog;

/// <summary>A unit or a trap that is being dragged. It hangs above the pointer, and its shadow shows where it would stand.</summary>
sealed class BattleDragPreview : Node
{
    const float Lifted = 66;
    const float ShadowWidth = 104, ShadowHeight = 32;

    /// <summary>The swing's pull to vertical, its damping, and how strongly pointer movements affect it.</summary>
    const float Weight = 110, Drag = 7, Pull = .55f;

    const float MostSwing = 38;
    const double FlightBack = .2;

    readonly Node hook;
    float swingSpeed;
    Vector2 last;

    /// <param name="thing">Its origin is the point on which it stands.</param>
    /// <param name="height">The height above the origin from which it hangs.</param>
    public BattleDragPreview(Node thing, float height)
    {
        IgnoresPointer = true;
        ZIndex = Layers.Dragged;
        Size = Vector2.Zero;
        thing.Position = new(0, -height);
        Children = [(hook = new Node { Size = Vector2.Zero, Position = new(0, Lifted + height), Children = [thing] })];
    }

    /// <summary>Flies back after a refused drop, and then destroys itself.</summary>
    public void Return(Vector2 home, Action arrived)
    {
        Sounds.Play("Error");
        this.FlyTo(home, FlightBack, Ease.InOutQuad).Then(() =>
        {
            arrived();
            Destroy();
        });
    }

    protected override void OnFirstUpdate() => last = CanvasPosition;

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        if (seconds <= 0)
            return;
        var way = CanvasPosition - last;
        last = CanvasPosition;
        swingSpeed += (-hook.Rotation * Weight - swingSpeed * Drag) * seconds - way.X * Pull * 10;
        hook.Rotation = Math.Clamp(hook.Rotation + swingSpeed * seconds, -MostSwing, MostSwing);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawOval(0, 0, ShadowWidth / 2, ShadowHeight / 2, Paints.Fill(Palette.Night.MultiplyAlpha(.5f * context.Alpha)));
}
