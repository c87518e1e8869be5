/*
 * Paints a switch whose track colour, knob position and face all derive from onAmount, which runs
 * from 0 to 1. A click plays a sound and goes to the base class; OnStateChanged then moves
 * onAmount to match IsOn, by a tween while the switch is active in the tree and at once otherwise.
 * Each tween step goes through SetOnAmount, which asks for a redraw.
 */
namespace Brindlefog.Framework;

/// <summary>An on/off switch. The face on its knob is awake while it is on and asleep while it is off.</summary>
public class ToggleSwitch : Toggle
{
    /// <summary>
    /// The knob is 60 wide and starts at 4, so it ends at 132 and keeps the same margin of 4 in the
    /// width of 136.
    /// </summary>
    const float KnobTravel = 68;
    const double TravelDuration = .12;

    static readonly SKPath shine = SKPath.ParseSvgPathData("M12 20 Q16 10 27 9");
    static readonly SKPath mouth = SKPath.ParseSvgPathData("M20 37 Q30 46 40 37");
    static readonly SKPath sleepingFace = SKPath.ParseSvgPathData("M15 27 Q20 32 25 27 M35 27 Q40 32 45 27 M26 41 H34");

    readonly PressAnimation pressAnimation;
    Animation? switching;

    /// <summary>0 off, 1 on.</summary>
    float onAmount;

    public ToggleSwitch(bool isOn = false, Action<bool>? changed = null)
    {
        pressAnimation = new(this);
        Size = new(136, 72);
        // Set before Changed is assigned, so the initial state can't reach that callback.
        SetWithoutNotify(isOn);
        Changed = changed;
    }

    protected override void OnClick()
    {
        // Read before the base call, so a switch that is on plays the Close sound.
        ButtonSFX.Play(IsOn ? ButtonSFX.SoundType.Close : ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnStateChanged()
    {
        pressAnimation.Update();
        // Otherwise a quick second click would leave two tweens writing to onAmount.
        switching?.Stop();
        if (IsActiveInTree)
            switching = Tween.To(() => onAmount, SetOnAmount, IsOn ? 1f : 0, TravelDuration, node: this).InRealTime();
        else
            onAmount = IsOn ? 1 : 0;
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size, IsEnabled ? 1 : .5f);
        var canvas = context.Canvas;
        var (on, off) = (ButtonColor.Green, ButtonColor.Grey);
        canvas.DrawOutlinedBox(3, 9, 130, 56, 28, off.DisabledLip.Lerp(on.Lip, onAmount));
        canvas.DrawBox(6, 18, 124, 44, 22, off.DisabledFace.Lerp(on.Bottom, onAmount));
        canvas.Save();
        canvas.Translate(4 + KnobTravel * onAmount, 3);
        PaintKnob(canvas);
        canvas.Restore();
    }

    void PaintKnob(SKCanvas canvas)
    {
        var gold = ButtonColor.Gold;
        var glow = .3f * pressAnimation.HoverAmount;
        canvas.DrawOutlinedBox(0, 0, 60, 66, 30, Palette.Rim.Lerp(gold.Lip, onAmount));
        canvas.DrawGradientBox(
            3, 3, 54, 52, 26,
            Palette.SecondaryText.Lerp(gold.Top, onAmount).Lerp(SKColors.White, glow),
            Palette.SecondaryText.Lerp(gold.Bottom, onAmount).Lerp(SKColors.White, glow));
        canvas.DrawPath(shine, Paints.Stroke(SKColors.White.MultiplyAlpha(.8f), 6));
        // The faces swap at the midpoint, where the open eyes would have no height yet.
        if (onAmount < .5f)
        {
            canvas.DrawPath(sleepingFace, Paints.Stroke(Palette.Ink, 5));
            return;
        }
        // The eyes open during the second half of the animation.
        var eyeRadius = 5 * MathF.Min(1, 2 * onAmount - 1);
        // Only the vertical radius grows: 0 at onAmount .5, 2.5 at .75 and 5 at 1.
        canvas.DrawOval(20, 25, 5, eyeRadius, Paints.Fill(Palette.Ink));
        canvas.DrawOval(40, 25, 5, eyeRadius, Paints.Fill(Palette.Ink));
        canvas.DrawPath(mouth, Paints.Stroke(Palette.Ink, 5));
    }

    void SetOnAmount(float value)
    {
        onAmount = value;
        Invalidate();
    }
}
