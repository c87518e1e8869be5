namespace Brindlefog.Framework;

/// <summary>A speech bubble. Its tail is at the lower left by default.</summary>
public class SpeechBubble : Stack
{
    /// <summary>Length of the tail.</summary>
    const float TailLength = 34;

    /// <summary>Largest width of the tail, and how far its tip leans aside: half as far on the left or right edge.</summary>
    const float MaxTailWidth = 56, TipOffset = 50;

    const float CornerRadius = 28;

    SKPath? shape;

    /// <summary>The size for which the shape was created; 0 if it must be created again.</summary>
    Vector2 shapeSize;

    public SpeechBubble(string key = "")
    {
        MaxSize = new(640, float.PositiveInfinity);
        Add(Label = new RevealText(FontStyle.DescriptionDarkBlue, key));
        Add(new SpringIn());
        Pivot = new(0, 0);
        // Also sets the padding.
        TailSide = Side.Bottom;
    }

    public enum Side { Bottom, Top, Left, Right }

    /// <summary>As wide as its text, even in a column.</summary>
    protected override bool StretchesByDefault => false;

    /// <summary>Use its <see cref="RevealText.SetText"/> to let the text appear as it is spoken.</summary>
    public RevealText Label { get; }

    public string Text { get => Label.Text; set => Label.SetLocalizedText(value); }

    /// <summary>The edge with the tail: the one towards the speaker.</summary>
    public Side TailSide
    {
        get;
        set
        {
            field = value;
            shapeSize = default;
            Padding = new(
                36 + GetTailLength(Side.Left), 20 + GetTailLength(Side.Top), 36 + GetTailLength(Side.Right), 22 + GetTailLength(Side.Bottom));
        }
    }

    /// <summary>Position of the tail along its edge, from 0 (left or top) to 1. The tip leans towards the nearer end.</summary>
    public float TailPosition
    {
        get;
        set
        {
            field = value;
            shapeSize = default;
            Invalidate();
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        if (shapeSize != Size)
        {
            shapeSize = Size;
            shape?.Dispose();
            shape = CreateShape();
        }
        canvas.Save();
        canvas.Translate(0, 9);
        canvas.DrawPath(shape!, Paints.Fill(Palette.Night.MultiplyAlpha(.45f)));
        canvas.Restore();
        canvas.DrawOutlinedPath(shape!, Palette.Text);
    }

    float GetTailLength(Side side) => side == TailSide ? TailLength : 0;

    SKPath CreateShape()
    {
        var body = new SKRect(
            3 + GetTailLength(Side.Left),
            3 + GetTailLength(Side.Top),
            Size.X - 3 - GetTailLength(Side.Right),
            Size.Y - 3 - GetTailLength(Side.Bottom));
        var isHorizontalEdge = TailSide is Side.Bottom or Side.Top;
        var (start, end) = isHorizontalEdge ? (body.Left, body.Right) : (body.Top, body.Bottom);
        var edge = TailSide switch { Side.Bottom => body.Bottom, Side.Top => body.Top, Side.Left => body.Left, _ => body.Right };
        var outwardSign = TailSide is Side.Bottom or Side.Right ? 1 : -1;

        var straightLength = end - start - 2 * CornerRadius;
        var tailWidth = MathF.Max(0, MathF.Min(MaxTailWidth, straightLength));
        var middle = start + CornerRadius + tailWidth / 2 + (straightLength - tailWidth) * Math.Clamp(TailPosition, 0, 1);
        var tipOffset = TailPosition < .5f ? -TipOffset : TipOffset;
        if (!isHorizontalEdge)
            tipOffset /= 2;

        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(body, CornerRadius));
        using var bubble = builder.Detach();
        // The tail begins inside the bubble, so that both become one shape.
        var (tailStart, tailEnd) = (middle - tailWidth / 2, middle + tailWidth / 2);
        builder.AddPoly(
            [PointAt(tailStart, -8), PointAt(tailStart, 0), PointAt(middle + tipOffset, TailLength), PointAt(tailEnd, 0), PointAt(tailEnd, -8)],
            true);
        using var tail = builder.Detach();
        return bubble.Op(tail, SKPathOp.Union) ?? throw new InvalidOperationException("The shapes of the bubble and its tail can't be joined.");

        SKPoint PointAt(float along, float beyond) => isHorizontalEdge ? new(along, edge + outwardSign * beyond) : new(edge + outwardSign * beyond, along);
    }
}
