namespace Brindlefog.Framework;

/// <summary>Makes its parent pulse while active, to draw attention to it.</summary>
public sealed class ButtonScale(float scaleFactor = 1.15f) : Behaviour
{
    /// <summary>Seconds to grow, and then to shrink.</summary>
    const double HalfPulse = .8;

    Sequence? pulse;

    protected override void OnActivated()
    {
        pulse = new Sequence(this)
            .Append(Target.ScaleTo(scaleFactor, HalfPulse, Ease.InCubic))
            .Append(Target.ScaleTo(1, HalfPulse, Ease.OutCubic))
            .Loop();
        pulse.Start();
    }

    protected override void OnDeactivated()
    {
        pulse?.Stop();
        Target.Scale = Vector2.One;
    }
}
