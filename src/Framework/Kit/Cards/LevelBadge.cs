namespace Brindlefog.Framework;

/// <summary>A golden coin with a number, on the corner of a card.</summary>
public class LevelBadge : Node
{
    readonly DynamicFont number;
    string previousText = "";

    public LevelBadge(string text = "")
    {
        Size = new(64);
        Add(number = new DynamicFont(FontStyle.Button) { FontSize = 33, Shrinks = true, Position = new(0, 3), Size = new(57, 44), Text = text });
    }

    public string Text { get => number.Text; set => number.Text = value; }

    /// <summary>Whether it bounces when it appears with another number than the last time.</summary>
    public bool BouncesOnChange { get; set; }

    protected override void OnActivated()
    {
        if (BouncesOnChange && previousText.Length > 0 && previousText != Text)
            this.PunchScale(.6f, .7, vibrato: 4, elasticity: .5f);
    }

    protected override void OnDeactivated() => previousText = Text;

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        // Three digits need a wider coin.
        var extraWidth = Text.Length > 2 ? 5 : 0;
        canvas.DrawOutlinedBox(3 - extraWidth, 3, 58 + 2 * extraWidth, 58, 29, ButtonColor.Gold.Lip);
        canvas.DrawGradientBox(8 - extraWidth, 5, 48 + 2 * extraWidth, 48, 24, ButtonColor.Gold.Top, ButtonColor.Gold.Bottom);
    }
}
