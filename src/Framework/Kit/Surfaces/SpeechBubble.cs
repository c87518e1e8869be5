namespace Brindlefog.Framework;

/// <summary>A speech bubble. Its tail is at the lower left by default.</summary>
public class SpeechBubble : Stack
{
    /// <summary>Length of the tail.</summary>
    const float Tail = 34;

    /// <summary>Largest width of the tail, and how far its tip leans aside.</summary>
    const float Foot = 56, Lean = 50;

    const float Corner = 28;

    SKPath? shape;
    Vector2 drawnFor;

    public SpeechBubble(string key = "")
    {
        MaxSize = new(640, float.PositiveInfinity);
        Add(Label = new RevealText(FontStyle.DescriptionDarkBlue, key));
        Add(new SpringIn());
        Pivot = new(0, 0);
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
            drawnFor = default;
            Padding = new(
                36 + Reach(Side.Left), 20 + Reach(Side.Top), 36 + Reach(Side.Right), 22 + Reach(Side.Bottom));
        }
    }

    /// <summary>Position of the tail on that edge, from 0 (left or top) to 1. The tip leans towards the nearer end.</summary>
    public float TailAt
    {
        get;
        set
        {
            field = value;
            drawnFor = default;
            Invalidate();
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        if (drawnFor != Size)
        {
            drawnFor = Size;
            shape?.Dispose();
            shape = Cut();
        }
        canvas.Save();
        canvas.Translate(0, 9);
        canvas.DrawPath(shape!, Paints.Fill(Palette.Night.MultiplyAlpha(.45f)));
        canvas.Translate(0, -9);
        canvas.DrawOutlinedPath(shape!, Palette.Text);
        canvas.Restore();
    }

    float Reach(Side side) => side == TailSide ? Tail : 0;

    SKPath Cut()
    {
        var body = new SKRect(3 + Reach(Side.Left), 3 + Reach(Side.Top), Size.X - 3 - Reach(Side.Right), Size.Y - 3 - Reach(Side.Bottom));
        var isUpright = TailSide is Side.Bottom or Side.Top;
        var (start, end) = isUpright ? (body.Left, body.Right) : (body.Top, body.Bottom);
        var edge = TailSide switch { Side.Bottom => body.Bottom, Side.Top => body.Top, Side.Left => body.Left, _ => body.Right };
        var outwards = TailSide is Side.Bottom or Side.Right ? 1 : -1;

        var room = end - start - 2 * Corner;
        var foot = MathF.Max(0, MathF.Min(Foot, room));
        var middle = start + Corner + foot / 2 + (room - foot) * Math.Clamp(TailAt, 0, 1);
        var lean = TailAt < .5f ? -Lean : Lean;
        if (!isUpright)
            lean /= 2;

        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(body, Corner));
        using var bubble = builder.Detach();
        // The tail begins inside the bubble, so that both become one shape.
        builder.AddPoly([At(middle - foot / 2, -8), At(middle - foot / 2, 0), At(middle + lean, Tail), At(middle + foot / 2, 0), At(middle + foot / 2, -8)], true);
        using var tail = builder.Detach();
        return bubble.Op(tail, SKPathOp.Union) ?? throw new InvalidOperationException("The shapes of the bubble and its tail can't be joined.");

        SKPoint At(float along, float beyond) => isUpright ? new(along, edge + outwards * beyond) : new(edge + outwards * beyond, along);
    }
}
