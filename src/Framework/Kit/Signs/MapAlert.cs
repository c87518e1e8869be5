namespace Brindlefog.Framework;

/// <summary>
/// The pulsing badge that says "look here". Hang it on the corner of what it is about; it is hidden until it is switched on.
/// </summary>
public class MapAlert : Node
{
    readonly Badge image;
    Sequence? pulse;

    public MapAlert(float size = 64)
    {
        Size = new(size);
        LetsPointerThrough = true;
        Add(image = new Badge { Size = new(size), IsVisible = false });
    }

    /// <summary>The scales between which it pulses.</summary>
    public (float Small, float Large) FromToScale { get; set; } = (1, 1.2f);

    /// <summary>Seconds to the small and to the large scale.</summary>
    public (double Small, double Large) FromToTime { get; set; } = (.15, .15);

    /// <summary>Seconds of rest after the last pulse.</summary>
    public double IntervalTime { get; set; } = .2;

    /// <summary>Pulses before each rest.</summary>
    public int Repeats { get; set; } = 3;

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
        image.IsVisible = true;
        if (IsCreated)
            StartPulse();
    }

    public void DeactivateAlert()
    {
        IsAlert = false;
        image.IsVisible = false;
        pulse?.Stop();
    }

    protected override void OnCreated()
    {
        if (IsAlert)
            StartPulse();
    }

    void StartPulse()
    {
        pulse = new Sequence(image);
        for (var i = 0; i < Repeats; i++)
        {
            pulse.Append(image.ScaleTo(FromToScale.Large, FromToTime.Large));
            pulse.Append(image.ScaleTo(FromToScale.Small, FromToTime.Small));
        }
        pulse.Wait(IntervalTime).Loop().Start();
    }

    /// <summary>It never keeps its size for long.</summary>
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
