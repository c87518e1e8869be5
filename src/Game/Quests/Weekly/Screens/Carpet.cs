namespace Brindlefog;

/// <summary>The red carpet, and Nibknuckle who rolls it up the stairs: the further, the more has been done.</summary>
sealed class Carpet : Node
{
    const float RollRadius = 40, Behind = 74;
    const double Pace = 1.4;

    static readonly SKColor red = new(0xffef5350);

    readonly Image roll = new("weekly/carpet-roll") { Size = new(96), Pivot = new(.5f) };
    readonly FigureNode pusher = new(Figures.Find("Nibknuckle")) { Size = Vector2.Zero, Scale = new(.44f) };
    readonly DynamicFont text = new(FontStyle.Title3) { FontSize = 36, Color = Palette.Gold };
    readonly Plate plate;
    Vector2[] way = [];
    SKPath? path;
    Movement? rolling;
    float shown, wanted;

    public Carpet()
    {
        PinnedTo = Anchors.Fill;
        LetsPointerThrough = true;
        plate = new Plate(2) { Size = new(124, 64), Pivot = new(.5f), Children = [text] };
        Children = [pusher.At(0, 0), roll.At(0, 0), plate.At(0, 0)];
    }

    public string Text { get => text.Text; set => text.Text = value; }

    /// <summary>How much of the way is covered, from 0 to 1. He walks there.</summary>
    public void RollTo(float part)
    {
        if (wanted == part)
            return;
        wanted = part;
        rolling?.Stop();
        if (!IsActive)
        {
            Lay(part);
            return;
        }
        pusher.Figure.Play("walk");
        rolling = Tween.To(() => shown, Lay, part, Pace, Ease.InOutSine, this).Then(() => pusher.Figure.Play("idle"));
    }

    public void Follow(Vector2[] way)
    {
        this.way = way;
        Lay(shown);
    }

    protected override void OnDraw(DrawContext context)
    {
        if (path is null)
            return;
        context.Canvas.DrawPath(path, Paints.Stroke(Palette.Ink.Faded(context.Alpha), 34));
        context.Canvas.DrawPath(path, Paints.Stroke(red.Faded(context.Alpha), 20));
        context.Canvas.DrawPath(path, Paints.Stroke(Palette.Gold.Faded(context.Alpha), 5));
    }

    void Lay(float part)
    {
        shown = part;
        if (way.Length == 0)
            return;
        var length = part * LengthOf(way);
        using var builder = new SKPathBuilder();
        builder.MoveTo(way[0].X, way[0].Y);
        var end = Walk(length, point => builder.LineTo(point.X, point.Y));
        path?.Dispose();
        path = builder.Detach();
        roll.Rotation = -length / RollRadius * 180 / MathF.PI;
        roll.At(end.X, end.Y - RollRadius + 6);
        // He stands on what he has rolled out.
        var behind = Walk(length - Behind, _ => { });
        pusher.At(behind.X, behind.Y);
        plate.At(MathF.Max(80, behind.X + 10), behind.Y - 186);
        Invalidate();
    }

    /// <summary>Goes so far along the way, past its corners.</summary>
    Vector2 Walk(float length, Action<Vector2> pass)
    {
        var point = way[0];
        for (var i = 1; i < way.Length && length > 0; i++)
        {
            var part = Vector2.Distance(way[i - 1], way[i]);
            point = Vector2.Lerp(way[i - 1], way[i], MathF.Min(1, length / part));
            pass(point);
            length -= part;
        }
        return point;
    }

    static float LengthOf(Vector2[] way) => way.Zip(way.Skip(1), Vector2.Distance).Sum();
}
