namespace Brindlefog.Framework;

/// <summary>A golden coin with a number, on the corner of a card.</summary>
public class LevelBadge : Node
{
    readonly DynamicFont number;
    string seen = "";

    public LevelBadge(string text = "")
    {
        Size = new(64);
        Add(number = new DynamicFont(FontStyle.Button) { FontSize = 33, Shrinks = true, Position = new(0, 3), Size = new(57, 44), Text = text });
    }

    public string Text { get => number.Text; set => number.Text = value; }

    /// <summary>Whether it bounces when it appears with another number than the last time.</summary>
    public bool ShowsGrowth { get; set; }

    protected override void OnActivated()
    {
        if (ShowsGrowth && seen.Length > 0 && seen != Text)
            this.PunchScale(.6f, .7, 4, .5f);
    }

    protected override void OnDeactivated() => seen = Text;

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        // Three digits need more gold.
        var wider = Text.Length > 2 ? 5 : 0;
        canvas.DrawOutlinedBox(3 - wider, 3, 58 + 2 * wider, 58, 29, ButtonColor.Gold.Lip);
        canvas.DrawGradientBox(8 - wider, 5, 48 + 2 * wider, 48, 24, ButtonColor.Gold.Top, ButtonColor.Gold.Bottom);
    }
}
