namespace Brindlefog;

/// <summary>
/// Somebody or something on its way to another place. It dangles above the pointer, and its shadow shows where it would stand.
/// </summary>
sealed class Carried : Node
{
    const float Lifted = 66;
    const float ShadowWidth = 104, ShadowHeight = 32;

    /// <summary>How strongly it hangs down, how soon it comes to rest, and how much of a pull it takes.</summary>
    const float Weight = 110, Drag = 7, Pull = .55f;

    const float MostSwing = 38;
    const double FlightBack = .2;

    readonly Node hook;
    float swingSpeed;
    Vector2 last;

    /// <param name="thing">Stands on its own 0,0.</param>
    /// <param name="height">Of the thing, which hangs by its upper end.</param>
    public Carried(Node thing, float height)
    {
        LetsPointerThrough = true;
        Order = Layers.Dragged;
        Size = Vector2.Zero;
        thing.Position = new(0, -height);
        Children = [(hook = new Node { Size = Vector2.Zero, Position = new(0, Lifted + height), Children = [thing] })];
    }

    /// <summary>Nobody wanted it there: it flies home and is gone.</summary>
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
        context.Canvas.DrawOval(0, 0, ShadowWidth / 2, ShadowHeight / 2, Paints.Fill(Palette.Night.Faded(.5f * context.Alpha)));
}
