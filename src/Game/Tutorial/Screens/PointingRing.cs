namespace Brindlefog;

/// <summary>The ring around the control that the player should click. It is drawn within a second, then pulses once a second.</summary>
sealed class PointingRing : Button
{
    /// <summary>Radius of the ring in its picture.</summary>
    const float DrawnRadius = 150;

    const double DrawTime = 1;

    readonly Image picture = new("tutorial/circle") { PinnedTo = Anchors.Center, FillDirection = FillDirection.Clockwise };
    double shownFor;

    public PointingRing()
    {
        (PinnedTo, Pivot, Size, IsDefault) = (Anchors.BottomLeft, new(.5f), Vector2.Zero, true);
        Add(picture);
    }

    public Circle Circle
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            CanvasPosition = value.Center;
        }
    }

    /// <summary>Bounds of the control on the canvas. They can be clicked, too, even outside the ring.</summary>
    public Rect ControlBounds { get; set; }

    public override bool Contains(Vector2 canvasPoint) => Circle.Contains(canvasPoint) || ControlBounds.Contains(canvasPoint);

    /// <summary>Draws the ring from the beginning.</summary>
    public void Begin() => shownFor = 0;

    protected override void OnUpdate()
    {
        shownFor += Stage!.Loop.RealDeltaTime;
        var pulse = shownFor < DrawTime ? 0 : MathF.Exp(-5 * (float)((shownFor - DrawTime) % 1));
        picture.FillAmount = (float)(shownFor / DrawTime);
        picture.Scale = new(Circle.Radius / DrawnRadius * (1 + .05f * pulse) * (IsPressed ? .94f : 1));
    }
}
