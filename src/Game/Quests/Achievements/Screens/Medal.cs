namespace Brindlefog;

/// <summary>The medal of a chain. It swings on its ribbon while the list scrolls.</summary>
sealed class Medal : Node
{
    /// <summary>Constants of the damped spring on which the medal hangs. Scrolling pushes it.</summary>
    const float Push = 5, Pull = 130, Friction = 5, MaxDegrees = 9;

    static readonly Vector2 size = new(180, 242);

    readonly Image rim = new() { PinnedTo = Anchors.Fill };
    readonly Image enamel = new Image { Size = new(128) }.At(26, 84);
    float previousY;

    /// <summary>Degrees per second.</summary>
    float speed;

    public Medal()
    {
        Size = size;
        LayoutScale = .98f;
        Pivot = new(.5f, 1);
        IgnoresPointer = true;
        Children = [rim, enamel];
    }

    /// <param name="chain">Name of its image.</param>
    /// <param name="metal">"bronze", "silver" or "gold".</param>
    /// <param name="isWon">Turns the medal once to change its rim.</param>
    public void Show(string chain, string metal, bool isWon)
    {
        enamel.Picture = Pictures.Get("medal/" + chain);
        var newRim = Pictures.Get("medal/rim-" + metal);
        if (!isWon)
        {
            rim.Picture = newRim;
            return;
        }
        new Sequence(this)
            .Append(this.RotateYTo(90, .18, Ease.InQuad))
            .Call(() => (rim.Picture, RotationY) = (newRim, -90))
            .Append(this.RotateYTo(0, .3, Ease.OutBack))
            .Start();
    }

    protected override void OnActivated() => previousY = LocalToCanvas(Vector2.Zero).Y;

    protected override void OnUpdate()
    {
        var seconds = MathF.Min(Stage!.Loop.RealDeltaTime, 1 / 30f);
        var y = LocalToCanvas(Vector2.Zero).Y;
        var movement = y - previousY;
        previousY = y;
        if (movement == 0 && Rotation == 0)
            return;
        speed += Push * movement - (Pull * Rotation + Friction * speed) * seconds;
        var angle = Math.Clamp(Rotation + speed * seconds, -MaxDegrees, MaxDegrees);
        if (movement == 0 && MathF.Abs(angle) < .1f && MathF.Abs(speed) < 2)
            (angle, speed) = (0, 0);
        Rotation = angle;
    }
}
