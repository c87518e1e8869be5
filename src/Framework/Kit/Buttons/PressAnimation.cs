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
    public float Sink { get; private set; }

    /// <summary>0 at rest, 1 under the pointer.</summary>
    public float Glow { get; private set; }

    /// <summary>Call it when the look of the control has changed.</summary>
    public void Update(bool looksPressed = false)
    {
        var sink = control.IsPressed || looksPressed ? 1 : 0;
        if (sinkingTo != sink)
        {
            sinkingTo = sink;
            sinking?.Stop();
            sinking = Move(() => Sink, SetSink, sink, sink > 0 ? Down : Up, sink > 0 ? Ease.OutQuad : Ease.OutBack);
        }
        var glow = control.IsEnabled && (control.IsHovered || control.IsFocused) ? 1 : 0;
        if (glowingTo != glow)
        {
            glowingTo = glow;
            glowing?.Stop();
            glowing = Move(() => Glow, SetGlow, glow, Hover, Ease.OutQuad);
        }
    }

    Animation? Move(Func<float> get, Action<float> set, float to, double seconds, Easing easing)
    {
        if (control.IsActive)
            return Tween.To(get, set, to, seconds, easing, control).InRealTime();
        set(to);
        return null;
    }

    void SetSink(float value)
    {
        Sink = value;
        moved?.Invoke();
        control.Invalidate();
    }

    void SetGlow(float value)
    {
        Glow = value;
        control.Invalidate();
    }
}
