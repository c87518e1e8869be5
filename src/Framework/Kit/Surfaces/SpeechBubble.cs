namespace Brindlefog.Framework;

/// <summary>What somebody says. The tail hangs from the lower left, or from the lower right when it is turned.</summary>
public class SpeechBubble : Stack
{
    const float Tail = 34;

    SKPath? shape;
    Vector2 drawnFor;

    public SpeechBubble(string key = "") : base(new Edges(36, 20, 36, 22 + Tail))
    {
        MaxSize = new(640, float.PositiveInfinity);
        Add(Label = new RevealText(FontStyle.DescriptionDarkBlue, key));
        Add(new SpringIn());
        Pivot = new(0, 0);
    }

    /// <summary>Its <see cref="RevealText.SetText"/> lets the text appear as it is spoken.</summary>
    public RevealText Label { get; }

    public string Text { get => Label.Text; set => Label.SetLocalizedText(value); }

    /// <summary>Whether the speaker is to the right.</summary>
    public bool IsTurned { get; set => SetLook(ref field, value); }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new Fade(context, Size);
        var canvas = context.Canvas;
        if (drawnFor != Size)
        {
            drawnFor = Size;
            shape?.Dispose();
            shape = Cut(Size.X, Size.Y - Tail);
        }
        canvas.Save();
        if (IsTurned)
            canvas.Scale(-1, 1, Size.X / 2, 0);
        canvas.Translate(0, 9);
        canvas.DrawPath(shape!, Paints.Fill(Palette.Night.Faded(.45f)));
        canvas.Translate(0, -9);
        canvas.Inked(shape!, Palette.Text);
        canvas.Restore();
    }

    static SKPath Cut(float width, float height)
    {
        var (right, bottom) = (width - 3, height - 3);
        return SKPath.ParseSvgPathData(FormattableString.Invariant(
            $"M31 3 H{right - 28} Q{right} 3 {right} 31 V{bottom - 28} Q{right} {bottom} {right - 28} {bottom} H90 L12 {bottom + 34} L34 {bottom} H31 Q3 {bottom} 3 {bottom - 28} V31 Q3 3 31 3 Z"));
    }
}
