using System.Numerics;
using SkiaSharp;

namespace Brindlefog.Framework;

/// <summary>
/// The looks of a tab: the open one is one piece with the panel below it, the others stand behind. Its lower edge lies
/// <see cref="Overlap"/> below the upper edge of the panel; a <see cref="TabPanel"/> sees to that.
/// </summary>
public class TabButton : Button
{
    /// <summary>How far the open tab reaches over the panel.</summary>
    public const float Overlap = 16;

    internal const float LargestAir = 60;

    static readonly SKPath openLight = SKPath.ParseSvgPathData("M10 56 V30 Q10 10 30 10 H80");
    static readonly SKPath restingLight = SKPath.ParseSvgPathData("M12 60 V42 Q12 24 30 24 H78");

    readonly ContentRow line;
    readonly KitText label;
    readonly MapAlert alert;
    readonly PressMotion motion;
    Icon? icon;
    SKPath? outline;
    float drawnFor;

    public TabButton(string key = "", bool isOpen = false, Action? clicked = null)
    {
        motion = new(this);
        Height = 100;
        Children =
        [
            (line = new ContentRow(8, 16, ForgetMeasure) { Position = new(0, 2), Children = [(label = new KitText(Look, key))] }),
            (alert = new MapAlert { Anchors = Anchors.TopRight, Position = new(-8, -16) }),
        ];
        IsOpen = isOpen;
        Clicked = clicked;
    }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.SetLocalizedText(value); }

    public string? Icon
    {
        get => icon?.IconName;
        set
        {
            icon?.Destroy();
            line.Insert(0, icon = value is null ? null : new Icon(value));
        }
    }

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            label.Look = Look;
            Invalidate();
        }
    }

    /// <summary>Free beside the text. A panel with many tabs takes it away before any text shrinks.</summary>
    internal float Air { get; set => SetMeasure(ref field, value); } = LargestAir;

    public bool HasAlert { get => alert.IsAlert; set => alert.SetStatus(value); }

    public float TextSize
    {
        get;
        set
        {
            field = value;
            label.Look = Look;
            Invalidate();
        }
    } = 34;

    protected override Vector2 MeasureContent(float width) => new(MathF.Min(width, line.Measure().X + Air), 0);

    protected override void OnLookChanged() => motion.Follow();

    protected override void OnClick()
    {
        Engine.Sounds.Play("Switch_Tab");
        base.OnClick();
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new Fade(context, Size);
        var canvas = context.Canvas;
        if (IsOpen)
            PaintOpen(canvas, Size.X);
        else
            PaintResting(canvas, Size.X);
    }

    void PaintOpen(SKCanvas canvas, float width)
    {
        if (drawnFor != width)
        {
            drawnFor = width;
            outline?.Dispose();
            outline = SKPath.ParseSvgPathData(FormattableString.Invariant($"M3 87 V27 Q3 3 27 3 H{width - 27} Q{width - 3} 3 {width - 3} 27 V87"));
        }
        canvas.Save();
        // The face flows over the panel's edge, so it has no foot.
        canvas.ClipRect(new SKRect(0, 0, width, 98));
        canvas.Box(3, 3, width - 6, 130, 24, Palette.PanelEdge);
        canvas.Restore();
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, 100));
        canvas.Box(14, 14, width - 28, 130, 16, Palette.PanelTop);
        canvas.Restore();
        canvas.DrawPath(outline!, Paints.Stroke(Palette.Ink, Measures.Ink));
        canvas.CornerLight(openLight, Palette.Rim);
    }

    void PaintResting(SKCanvas canvas, float width)
    {
        canvas.Save();
        canvas.ClipRect(new SKRect(-3, 0, width + 3, 100 - Overlap + 1));
        canvas.InkedBox(3, 15, width - 6, 104, 20, Palette.Ground.Towards(Palette.PanelTop, .6f * motion.Glow));
        canvas.CornerLight(restingLight, Palette.PanelEdge);
        canvas.Restore();
    }

    TextStyle Look() => (IsOpen ? Texts.Outlined(TextSize, Palette.Gold, 8) : Texts.Heavy(TextSize, Palette.SecondaryText)).Shrinking();
}
