namespace Brindlefog;

/// <summary>Shows the progress: a minion rolls a red carpet up the stairs.</summary>
sealed class Carpet : Node
{
    const float RollRadius = 40, Behind = 74;

    /// <summary>
    /// Distance from the minion and its roll at which a prize is fully lifted, and the further distance over which it rises.
    /// </summary>
    const float Carrying = 85, Rising = 40;

    /// <summary>
    /// Height of a carried prize above the minion's feet and above the ground at the roll, and of the number without a prize.
    /// </summary>
    const float OverHim = 200, OverRoll = 150, Number = 186;

    const double Pace = 1.4;

    static readonly SKColor red = new(0xffef5350);

    readonly Image roll = new("weekly/carpet-roll") { Size = new(96), Pivot = new(.5f) };
    readonly FigureNode pusher = new(Figures.Find("Nibknuckle")) { Size = Vector2.Zero, Scale = new(.44f) };
    readonly DynamicFont text = new(FontStyle.Title3) { FontSize = 36, Color = Palette.Gold };
    readonly Plate plate;
    Vector2[] way = [];
    SKPath? path;
    Animation? rolling;
    float shown, wanted;

    public Carpet()
    {
        PinnedTo = Anchors.Fill;
        IgnoresPointer = true;
        plate = new Plate(2) { Size = new(124, 64), Pivot = new(.5f), Children = [text] };
        Roller.Children = [roll.At(0, 0), pusher.At(0, 0), plate.At(0, 0)];
    }

    /// <summary>Prizes on the carpet. The minion lifts them over its head when it passes.</summary>
    public IReadOnlyList<WeeklyQuestRewardDisplay> Prizes { get; init; } = [];

    /// <summary>The minion and the roll. Separate, so that other nodes can be drawn between them and the carpet.</summary>
    public Node Roller { get; } = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    public string Text { get => text.Text; set => text.Text = value; }

    /// <summary>Rolls the carpet out to this part of its way, from 0 to 1.</summary>
    public void RollTo(float part)
    {
        if (wanted == part)
            return;
        wanted = part;
        rolling?.Stop();
        if (!IsActiveInTree)
        {
            Unroll(part);
            return;
        }
        pusher.Figure.Play("walk");
        rolling = Tween.To(() => shown, Unroll, part, Pace, Ease.InOutSine, this).Then(() => pusher.Figure.Play("idle"));
    }

    public void SetPath(Vector2[] way)
    {
        this.way = way;
        Unroll(shown);
    }

    protected override void OnDraw(DrawContext context)
    {
        if (path is null)
            return;
        context.Canvas.DrawPath(path, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), 34));
        context.Canvas.DrawPath(path, Paints.Stroke(red.MultiplyAlpha(context.Alpha), 20));
        context.Canvas.DrawPath(path, Paints.Stroke(Palette.Gold.MultiplyAlpha(context.Alpha), 5));
    }

    void Unroll(float part)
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
        // The minion stands on the carpet behind the roll.
        var behind = Walk(length - Behind, _ => { });
        pusher.At(behind.X, behind.Y);
        var (number, carried) = (behind.Y - Number, MathF.Min(behind.Y - OverHim, end.Y - OverRoll));
        foreach (var prize in Prizes)
        {
            var apart = MathF.Abs(prize.Position.X - (behind.X + end.X) / 2);
            var share = Math.Clamp(1 - (apart - Carrying) / Rising, 0, 1);
            prize.PrizeHeight = float.Lerp(WeeklyQuestRewardDisplay.Lying, MathF.Max(WeeklyQuestRewardDisplay.Lying, -prize.Position.Y - carried), share);
            number = MathF.Min(number, float.Lerp(behind.Y - Number, carried - 92, share));
        }
        plate.At(MathF.Max(80, behind.X + 10), number);
        Invalidate();
    }

    /// <summary>
    /// Returns the point at this distance along the way. Calls back for each corner before it, and for the point itself.
    /// </summary>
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
