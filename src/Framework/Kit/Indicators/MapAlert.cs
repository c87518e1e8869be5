namespace Brindlefog.Framework;

/// <summary>
/// Shows that there is something new. Put it on the corner of an element; it is hidden until it is activated. It pulses from time to
/// time, each at its own moment, so that many of them on one screen stay calm.
/// </summary>
public class MapAlert : Node
{
    /// <summary>Seconds from one pulse to the next.</summary>
    const double Period = 4;

    /// <summary>Seconds to grow, and as many to shrink.</summary>
    const double GrowDuration = .15;

    const float MaxScale = 1.2f;

    readonly Badge badge;
    Sequence? pulse;

    public MapAlert(float size = 64)
    {
        Size = new(size);
        IgnoresPointer = true;
        Add(badge = new Badge { Size = new(size), IsVisible = false });
    }

    /// <summary>When it pulses, as a fraction of the period. Neighbours can take turns.</summary>
    public double Phase { get; init; } = Random.Shared.NextDouble();

    public bool IsAlert { get; private set; }

    public void SetStatus(bool active)
    {
        if (active)
            ActivateAlert();
        else
            DeactivateAlert();
    }

    public void ActivateAlert()
    {
        if (IsAlert)
            return;
        IsAlert = true;
        badge.IsVisible = true;
        if (IsCreated)
            StartPulse();
    }

    public void DeactivateAlert()
    {
        IsAlert = false;
        badge.IsVisible = false;
        pulse?.Stop();
    }

    protected override void OnCreated()
    {
        if (IsAlert)
            StartPulse();
    }

    void StartPulse()
    {
        const double PauseDuration = Period - 2 * GrowDuration;
        var phaseDifference = Phase - Stage!.Loop.Time / Period;
        var wait = Math.Min(PauseDuration, Period * (phaseDifference - Math.Floor(phaseDifference)));
        pulse = new Sequence(badge).Wait(wait).Append(badge.ScaleTo(MaxScale, GrowDuration)).Append(badge.ScaleTo(1, GrowDuration)).Wait(PauseDuration - wait);
        pulse.Loop().Start();
    }

    /// <summary>Draws a sprite, because a picture would be rendered again for each size of the pulse.</summary>
    sealed class Badge : Node
    {
        readonly Sprite sprite = Sprite.Get("icons/alert");

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            canvas.Save();
            canvas.Scale(Size.X / sprite.Bounds.Width);
            sprite.Draw(canvas, context.Alpha);
            canvas.Restore();
        }
    }
}
