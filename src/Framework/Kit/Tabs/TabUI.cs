namespace Brindlefog.Framework;

/// <summary>
/// A tab of a <see cref="TabHostUI"/>. The open tab and the panel below it are one piece; the other tabs are behind the panel.
/// </summary>
public sealed class TabUI : Button, IDynamicScrollListEntry<TabUI.ViewData>
{
    internal const float BarHeight = 100;

    /// <summary>How far the open tab reaches over the panel.</summary>
    internal const float Overlap = 16;

    /// <summary>Space beside the text. If there are many tabs, it shrinks before any text does.</summary>
    internal const float TextPadding = 60;

    static readonly SKPath openHighlight = SKPath.ParseSvgPathData("M10 56 V30 Q10 10 30 10 H80");
    static readonly SKPath closedHighlight = SKPath.ParseSvgPathData("M12 60 V42 Q12 24 30 24 H78");

    readonly ContentRow row;
    readonly DynamicFont label;
    readonly MapAlert alert;
    readonly PressAnimation pressAnimation;
    Icon? icon;
    SKPath? outline;
    float outlineWidth;

    public TabUI(string key = "")
    {
        pressAnimation = new(this);
        Height = BarHeight;
        Children =
        [
            (row = new ContentRow(8, 16, InvalidateMeasure)
            {
                PinnedTo = Anchors.FullWidth,
                Position = new(0, 2),
                Children = [(label = new DynamicFont(FontStyle.Title3, key) { Shrinks = true })],
            }),
            (alert = new MapAlert { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-22, -16) }),
        ];
        // Sets the colours of a closed tab.
        IsOpen = false;
    }

    public string Text { get => label.Text; set => label.Text = value; }

    public string? Icon
    {
        get => icon?.IconName;
        set
        {
            icon?.Destroy();
            row.Insert(0, icon = value is null ? null : new Icon(value));
        }
    }

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            label.HasOutline = value;
            label.Color = value ? null : Palette.SecondaryText;
            Invalidate();
        }
    }

    public bool HasAlert { get => alert.IsAlert; set => alert.SetStatus(value); }

    public void Setup(ViewData data)
    {
        Text = data.Text ?? "";
        Icon = data.Icon;
        IsOpen = data.IsActive;
        HasAlert = data.HasAlert;
        Clicked = data.ClickAction;
    }

    protected override Vector2 MeasureContent(float width) => new(MathF.Min(width, row.Measure().X + TextPadding), 0);

    protected override void OnStateChanged() => pressAnimation.Update();

    protected override void OnClick()
    {
        if (IsOpen)
            return;
        Sounds.Play("Switch_Tab");
        base.OnClick();
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        if (IsOpen)
            PaintOpen(canvas, Size.X);
        else
            PaintClosed(canvas, Size.X);
    }

    void PaintOpen(SKCanvas canvas, float width)
    {
        if (outlineWidth != width)
        {
            outlineWidth = width;
            outline?.Dispose();
            outline = SKPath.ParseSvgPathData(FormattableString.Invariant($"M3 87 V27 Q3 3 27 3 H{width - 27} Q{width - 3} 3 {width - 3} 27 V87"));
        }
        canvas.Save();
        // No lower edge, because the tab continues into the panel.
        canvas.ClipRect(new SKRect(0, 0, width, 98));
        canvas.DrawBox(3, 3, width - 6, 130, 24, Palette.PanelEdge);
        canvas.Restore();
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, width, BarHeight));
        canvas.DrawBox(14, 14, width - 28, 130, 16, Palette.PanelTop);
        canvas.Restore();
        canvas.DrawPath(outline!, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
        canvas.DrawCornerHighlight(openHighlight, Palette.Rim);
    }

    void PaintClosed(SKCanvas canvas, float width)
    {
        canvas.Save();
        canvas.ClipRect(new SKRect(-3, 0, width + 3, BarHeight - Overlap + 1));
        canvas.DrawOutlinedBox(3, 15, width - 6, 104, 20, Palette.Ground.Lerp(Palette.PanelTop, .6f * pressAnimation.HoverAmount));
        canvas.DrawCornerHighlight(closedHighlight, Palette.PanelEdge);
        canvas.Restore();
    }

    /// <summary>What a tab shows. To change it, replace it in the list.</summary>
    /// <param name="Text">Translated already. It may be empty if there is an icon.</param>
    public sealed record ViewData(string? Text, bool IsActive, Action? ClickAction, string? Icon = null, bool HasAlert = false);
}
