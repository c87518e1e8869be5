namespace Brindlefog;

/// <summary>Shows the progress: a minion rolls a red carpet up the stairs.</summary>
sealed class Carpet : Node
{
    const float RollRadius = 40, PusherDistance = 74;

    /// <summary>Distances from the middle between the minion and its roll. Between the two, a prize rises from its cushion.</summary>
    const float LiftedWithin = 85, RestingBeyond = 125;

    /// <summary>Smallest heights of a lifted prize above the minion's feet and above the end of the carpet.</summary>
    const float PrizeOverPusher = 200, PrizeOverRoll = 150;

    /// <summary>Heights of the number above the minion's feet and above a lifted prize.</summary>
    const float NumberOverPusher = 186, NumberOverPrize = 92;

    const double RollingTime = 1.4;

    static readonly SKColor red = new(0xffef5350);

    readonly Image roll = new("weekly/carpet-roll") { Size = new(96), Pivot = new(.5f) };
    readonly FigureNode pusher = new(Figures.Find("Nibknuckle")) { Size = Vector2.Zero, Scale = new(.44f) };
    readonly DynamicFont number = new(FontStyle.Title3) { FontSize = 36, Color = Palette.Gold };
    readonly Plate plate;
    Vector2[] corners = [];
    SKPath? path;
    Animation? rolling;
    float progress, targetProgress;

    public Carpet()
    {
        PinnedTo = Anchors.Fill;
        IgnoresPointer = true;
        plate = new Plate(2) { Size = new(124, 64), Pivot = new(.5f), Children = [number] };
        Roller.Children = [roll.At(0, 0), pusher.At(0, 0), plate.At(0, 0)];
    }

    /// <summary>Prizes on the carpet. The minion lifts them over its head when it passes.</summary>
    public IReadOnlyList<WeeklyQuestRewardDisplay> Prizes { get; init; } = [];

    /// <summary>The minion and the roll. Separate, so that other nodes can be drawn between them and the carpet.</summary>
    public Node Roller { get; } = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    /// <summary>The number above the minion.</summary>
    public string ProgressText { set => number.Text = value; }

    /// <param name="newProgress">The fraction of its path to which the carpet is rolled out, from 0 to 1.</param>
    public void RollTo(float newProgress)
    {
        if (targetProgress == newProgress)
            return;
        targetProgress = newProgress;
        rolling?.Stop();
        if (!IsActiveInTree)
        {
            Unroll(newProgress);
            return;
        }
        pusher.Figure.Play("walk");
        rolling = Tween.To(() => progress, Unroll, newProgress, RollingTime, Ease.InOutSine, this).Then(() => pusher.Figure.Play("idle"));
    }

    public void SetPath(Vector2[] corners)
    {
        this.corners = corners;
        Unroll(progress);
    }

    protected override void OnDraw(DrawContext context)
    {
        if (path is null)
            return;
        context.Canvas.DrawPath(path, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), 34));
        context.Canvas.DrawPath(path, Paints.Stroke(red.MultiplyAlpha(context.Alpha), 20));
        context.Canvas.DrawPath(path, Paints.Stroke(Palette.Gold.MultiplyAlpha(context.Alpha), 5));
    }

    void Unroll(float newProgress)
    {
        progress = newProgress;
        if (corners.Length == 0)
            return;
        var length = newProgress * LengthOf(corners);
        using var builder = new SKPathBuilder();
        builder.MoveTo(corners[0].X, corners[0].Y);
        var end = FollowPath(length, point => builder.LineTo(point.X, point.Y));
        path?.Dispose();
        path = builder.Detach();
        roll.Rotation = -length / RollRadius * 180 / MathF.PI;
        roll.At(end.X, end.Y - RollRadius + 6);
        // The minion stands on the carpet behind the roll.
        var feet = FollowPath(length - PusherDistance);
        pusher.At(feet.X, feet.Y);
        // Y points down here, but up in Position.
        var (numberY, carriedY) = (feet.Y - NumberOverPusher, MathF.Min(feet.Y - PrizeOverPusher, end.Y - PrizeOverRoll));
        foreach (var prize in Prizes)
        {
            var distance = MathF.Abs(prize.Position.X - (feet.X + end.X) / 2);
            var lift = Math.Clamp((RestingBeyond - distance) / (RestingBeyond - LiftedWithin), 0, 1);
            var carriedHeight = MathF.Max(WeeklyQuestRewardDisplay.RestingHeight, -prize.Position.Y - carriedY);
            prize.PrizeHeight = float.Lerp(WeeklyQuestRewardDisplay.RestingHeight, carriedHeight, lift);
            numberY = MathF.Min(numberY, float.Lerp(feet.Y - NumberOverPusher, carriedY - NumberOverPrize, lift));
        }
        plate.At(MathF.Max(80, feet.X + 10), numberY);
        Invalidate();
    }

    /// <summary>Returns the point at this distance along the path.</summary>
    /// <param name="visit">Called for each corner on the way, and for the returned point.</param>
    Vector2 FollowPath(float length, Action<Vector2>? visit = null)
    {
        var point = corners[0];
        for (var i = 1; i < corners.Length && length > 0; i++)
        {
            var distance = Vector2.Distance(corners[i - 1], corners[i]);
            point = Vector2.Lerp(corners[i - 1], corners[i], MathF.Min(1, length / distance));
            visit?.Invoke(point);
            length -= distance;
        }
        return point;
    }

    static float LengthOf(Vector2[] corners) => corners.Zip(corners.Skip(1), Vector2.Distance).Sum();
}
