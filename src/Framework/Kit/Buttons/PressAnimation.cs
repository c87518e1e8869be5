namespace Brindlefog.Framework;

/// <summary>Animates a control under the pointer: it sinks at once, comes up with a little swing, and glows when hovered.</summary>
public sealed class PressAnimation(Control control, Action? pressAmountChanged = null)
{
    const double PressDuration = .05;
    const double ReleaseDuration = .2;
    const double HoverDuration = .12;

    Animation? pressing;
    Animation? hovering;
    float pressTarget;
    float hoverTarget;

    /// <summary>0 up, 1 pressed, below 0 while it swings back.</summary>
    public float PressAmount { get; private set; }

    /// <summary>0 at rest, 1 under the pointer.</summary>
    public float HoverAmount { get; private set; }

    /// <summary>Call it when the state of the control has changed.</summary>
    public void Update(bool looksPressed = false)
    {
        var press = control.IsPressed || looksPressed ? 1 : 0;
        if (pressTarget != press)
        {
            pressTarget = press;
            pressing?.Stop();
            pressing = Animate(() => PressAmount, SetPressAmount, press, press > 0 ? PressDuration : ReleaseDuration, press > 0 ? Ease.OutQuad : Ease.OutBack);
        }
        var hover = control.IsEnabled && (control.IsHovered || control.IsFocused) ? 1 : 0;
        if (hoverTarget != hover)
        {
            hoverTarget = hover;
            hovering?.Stop();
            hovering = Animate(() => HoverAmount, SetHoverAmount, hover, HoverDuration, Ease.OutQuad);
        }
    }

    Animation? Animate(Func<float> get, Action<float> set, float to, double seconds, Easing easing)
    {
        if (control.IsActiveInTree)
            return Tween.To(get, set, to, seconds, easing, control).InRealTime();
        set(to);
        return null;
    }

    void SetPressAmount(float value)
    {
        PressAmount = value;
        pressAmountChanged?.Invoke();
        control.Invalidate();
    }

    void SetHoverAmount(float value)
    {
        HoverAmount = value;
        control.Invalidate();
    }
}
