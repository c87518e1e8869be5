namespace Brindlefog.Framework;

/// <summary>The background inside the frame of a large card: a sky, and below the horizon dark ground for texts.</summary>
public sealed class CardBackground : Node
{
    const float Edge = 32;

    static readonly SKPath hill = SKPath.ParseSvgPathData("M24 428 V368 Q212 312 400 376 V428 Z");

    public CardBackground()
    {
        Size = RevealCard.DefaultSize;
        PinnedTo = Anchors.TopLeft;
    }

    public SKColor Top { get; set => SetAndRedraw(ref field, value); } = Palette.PanelBottom;

    public SKColor Bottom { get; set => SetAndRedraw(ref field, value); } = Palette.RibbonBottom;

    /// <summary>The hill for a minion to stand on; null for an item, which gets a circle of light instead.</summary>
    public SKColor? Hill { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Distance from the upper edge of the card. By default it is at the lower edge, so that the sky fills the card.</summary>
    public float Horizon { get; init; } = RevealCard.DefaultSize.Y;

    public void Show(AvatarFaction faction)
    {
        var colors = FactionColor.Get(faction);
        (Top, Bottom, Hill) = (colors.SkyTop, colors.SkyBottom, colors.Hill);
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        canvas.Save();
        canvas.ClipBox(new SKRect(Edge - 4, Edge - 4, Size.X - Edge + 4, Size.Y - Edge + 4), 22);
        canvas.DrawRect(0, 0, Size.X, Horizon, Paints.VerticalGradient(Top, Bottom, Edge, MathF.Min(Horizon, Size.Y - Edge)));
        if (Hill is { } color)
        {
            canvas.DrawPath(hill, Paints.Fill(color));
            canvas.DrawOval(212, 394, 118, 17, Paints.Fill(Palette.Night.MultiplyAlpha(.5f)));
        }
        else
        {
            var (middle, radius) = Horizon < Size.Y ? (.54f * Horizon, .42f * Horizon) : (250, 166);
            canvas.DrawCircle(Size.X / 2, middle, radius, Paints.Fill(SKColors.White.MultiplyAlpha(.09f)));
        }
        if (Horizon < Size.Y)
        {
            canvas.DrawRect(0, Horizon, Size.X, Size.Y - Horizon, Paints.Fill(Palette.Ground));
            canvas.DrawLine(Edge, Horizon, Size.X - Edge, Horizon, Paints.Stroke(Palette.Ink, 8));
        }
        canvas.Restore();
    }
}
