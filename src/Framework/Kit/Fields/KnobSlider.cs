/*
 * Paints a slider as a dark track, a golden fill and a knob, all placed from Fraction. State
 * changes feed the press animation, whose hover and press amounts brighten and enlarge the knob in
 * OnDraw.
 */
namespace Brindlefog.Framework;

/// <summary>A slider with a golden knob.</summary>
public class KnobSlider : Slider
{
    const float KnobSize = 60;

    static readonly SKPath shine = SKPath.ParseSvgPathData("M14 24 Q17 14 28 13");
    static readonly SKPath grip = SKPath.ParseSvgPathData("M23 26 V38 M37 26 V38");

    readonly PressAnimation pressAnimation;

    public KnobSlider(float value = 0)
    {
        pressAnimation = new(this);
        Height = 68;
        MinSize = new(200, 0);
        SetWithoutNotify(value);
    }

    protected override bool StretchesByDefault => true;

    /// <summary>
    /// Half a knob at each end, matching knobX in OnDraw: at width 200 the knob's centre runs from
    /// 30 to 170.
    /// </summary>
    protected override float Inset => KnobSize / 2;

    protected override void OnStateChanged() => pressAnimation.Update();

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size, IsEnabled ? 1 : .5f);
        var canvas = context.Canvas;
        var gold = ButtonColor.Gold;
        var width = Size.X;
        var knobX = Fraction * (width - KnobSize);
        canvas.DrawOutlinedBox(3, 20, width - 6, 28, 14, Palette.Night);
        // Ends at knobX + 36, slightly past the knob's centre, so the knob covers the rounded end.
        canvas.DrawGradientBox(6, 23, knobX + KnobSize / 2, 22, 11, gold.Top, gold.Bottom);
        // The strip is knobX - 18 wide; the limit keeps it wider than its height of 6, and never
        // negative.
        if (knobX > 24)
            canvas.DrawBox(18, 26, knobX - 18, 6, 3, gold.Light.MultiplyAlpha(.8f));

        canvas.Save();
        canvas.Translate(knobX, 0);
        // The knob grows a little while it is held.
        canvas.Scale(1 + .08f * pressAnimation.PressAmount, 1 + .08f * pressAnimation.PressAmount, KnobSize / 2, 34);
        canvas.DrawShadow(3, 11, 54, 60, 27);
        canvas.DrawOutlinedBox(3, 3, 54, 62, 27, gold.Lip);
        var glow = .35f * pressAnimation.HoverAmount;
        canvas.DrawGradientBox(6, 6, 48, 48, 24, gold.Top.Lerp(gold.Light, glow), gold.Bottom.Lerp(gold.Light, glow));
        canvas.DrawPath(shine, Paints.Stroke(SKColors.White.MultiplyAlpha(.85f), 6));
        canvas.DrawPath(grip, Paints.Stroke(gold.Lip, 6));
        canvas.Restore();
    }
}
