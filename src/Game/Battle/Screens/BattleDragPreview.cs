namespace Brindlefog;

/// <summary>A unit or a trap that is being dragged. It hangs above the pointer, and its shadow shows where it would stand.</summary>
sealed class BattleDragPreview : Node
{
    const float LiftHeight = 66;
    const float ShadowWidth = 104, ShadowHeight = 32;

    /// <summary>How strongly the hanging item is pulled back to vertical, slowed down, and swung by pointer movements.</summary>
    const float Stiffness = 110, Damping = 7, PointerInfluence = 5.5f;

    const float MaxAngle = 38;
    const double ReturnTime = .2;

    readonly Node hook;
    float swingSpeed;
    Vector2 previousPosition;

    /// <param name="item">Its origin is the point on which it stands.</param>
    /// <param name="height">The height above the origin from which it hangs.</param>
    public BattleDragPreview(Node item, float height)
    {
        IgnoresPointer = true;
        ZIndex = Layers.Dragged;
        Size = Vector2.Zero;
        item.Position = new(0, -height);
        Children = [(hook = new Node { Size = Vector2.Zero, Position = new(0, LiftHeight + height), Children = [item] })];
    }

    /// <summary>Flies back after a refused drop, and then destroys itself.</summary>
    public void Return(Vector2 home, Action? arrived = null)
    {
        Sounds.Play("Error");
        this.FlyTo(home, ReturnTime, Ease.InOutQuad).Then(() =>
        {
            arrived?.Invoke();
            Destroy();
        });
    }

    protected override void OnFirstUpdate() => previousPosition = CanvasPosition;

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        if (seconds <= 0)
            return;
        var movement = CanvasPosition - previousPosition;
        previousPosition = CanvasPosition;
        swingSpeed += (-hook.Rotation * Stiffness - swingSpeed * Damping) * seconds - movement.X * PointerInfluence;
        hook.Rotation = Math.Clamp(hook.Rotation + swingSpeed * seconds, -MaxAngle, MaxAngle);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawOval(0, 0, ShadowWidth / 2, ShadowHeight / 2, Paints.Fill(Palette.Night.MultiplyAlpha(.5f * context.Alpha)));
}
