namespace Brindlefog.Framework;

/// <summary>Moves a control under the pointer: it sinks at once, comes up with a little swing, and glows when hovered.</summary>
public sealed class PressAnimation(Control control, Action? moved = null)
{
    const double Down = .05;
    const double Up = .2;
    const double Hover = .12;

    Animation? sinking;
    Animation? glowing;
    float sinkingTo;
    float glowingTo;

    /// <summary>0 up, 1 pressed.</summary>
    public float PressAmount { get; private set; }

    /// <summary>0 at rest, 1 under the pointer.</summary>
    public float HoverAmount { get; private set; }

    /// <summary>Call it when the look of the control has changed.</summary>
    public void Update(bool looksPressed = false)
    {
        var sink = control.IsPressed || looksPressed ? 1 : 0;
        if (sinkingTo != sink)
        {
            sinkingTo = sink;
            sinking?.Stop();
            sinking = Move(() => PressAmount, SetSink, sink, sink > 0 ? Down : Up, sink > 0 ? Ease.OutQuad : Ease.OutBack);
        }
        var glow = control.IsEnabled && (control.IsHovered || control.IsFocused) ? 1 : 0;
        if (glowingTo != glow)
        {
            glowingTo = glow;
            glowing?.Stop();
            glowing = Move(() => HoverAmount, SetGlow, glow, Hover, Ease.OutQuad);
        }
    }

    Animation? Move(Func<float> get, Action<float> set, float to, double seconds, Easing easing)
    {
        if (control.IsActiveInTree)
            return Tween.To(get, set, to, seconds, easing, control).InRealTime();
        set(to);
        return null;
    }

    void SetSink(float value)
    {
        PressAmount = value;
        moved?.Invoke();
        control.Invalidate();
    }

    void SetGlow(float value)
    {
        HoverAmount = value;
        control.Invalidate();
    }
}
