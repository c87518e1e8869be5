namespace Brindlefog.Framework;

/// <summary>An on/off switch. The face on its knob is awake while it is on and asleep while it is off.</summary>
public class ToggleSwitch : Toggle
{
    const float Way = 68;
    const double Travel = .12;

    static readonly SKPath shine = SKPath.ParseSvgPathData("M12 20 Q16 10 27 9");
    static readonly SKPath smile = SKPath.ParseSvgPathData("M20 37 Q30 46 40 37");
    static readonly SKPath asleep = SKPath.ParseSvgPathData("M15 27 Q20 32 25 27 M35 27 Q40 32 45 27 M26 41 H34");

    readonly PressAnimation pressAnimation;
    Animation? travelling;
    float awake;

    public ToggleSwitch(bool isOn = false, Action<bool>? changed = null)
    {
        pressAnimation = new(this);
        Size = new(136, 72);
        SetWithoutNotify(isOn);
        awake = isOn ? 1 : 0;
        Changed = changed;
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(IsOn ? ButtonSFX.SoundType.Close : ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnStateChanged()
    {
        pressAnimation?.Update();
        travelling?.Stop();
        if (IsActiveInTree)
            travelling = Tween.To(() => awake, Move, IsOn ? 1f : 0, Travel, node: this).InRealTime();
        else
            awake = IsOn ? 1 : 0;
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size, IsEnabled ? 1 : .5f);
        var canvas = context.Canvas;
        var (on, off) = (ButtonColor.Green, ButtonColor.Grey);
        canvas.DrawOutlinedBox(3, 9, 130, 56, 28, off.DisabledLip.Lerp(on.Lip, awake));
        canvas.DrawBox(6, 18, 124, 44, 22, off.DisabledFace.Lerp(on.Bottom, awake));
        canvas.Save();
        canvas.Translate(4 + Way * awake, 3);
        PaintKnob(canvas);
        canvas.Restore();
    }

    void PaintKnob(SKCanvas canvas)
    {
        var gold = ButtonColor.Gold;
        var glow = .3f * pressAnimation.HoverAmount;
        canvas.DrawOutlinedBox(0, 0, 60, 66, 30, Palette.Rim.Lerp(gold.Lip, awake));
        canvas.DrawGradientBox(
            3, 3, 54, 52, 26,
            Palette.SecondaryText.Lerp(gold.Top, awake).Lerp(SKColors.White, glow),
            Palette.SecondaryText.Lerp(gold.Bottom, awake).Lerp(SKColors.White, glow));
        canvas.DrawPath(shine, Paints.Stroke(SKColors.White.MultiplyAlpha(.8f), 6));
        if (awake < .5f)
        {
            canvas.DrawPath(asleep, Paints.Stroke(Palette.Ink, 5));
            return;
        }
        // The eyes open during the second half of the animation.
        var open = 5 * MathF.Min(1, 2 * awake - 1);
        canvas.DrawOval(20, 25, 5, open, Paints.Fill(Palette.Ink));
        canvas.DrawOval(40, 25, 5, open, Paints.Fill(Palette.Ink));
        canvas.DrawPath(smile, Paints.Stroke(Palette.Ink, 5));
    }

    void Move(float value)
    {
        awake = value;
        Invalidate();
    }
}
