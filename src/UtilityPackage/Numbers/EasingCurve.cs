namespace Brindlefog.Utilities;

/// <summary>An easing function of the engine as an object.</summary>
public abstract class EasingCurve
{
    /// <summary>Maps the fraction of the time to the progress of the animation, both from 0 to 1.</summary>
    public abstract float Evaluate(float x);
}

public sealed class EaseOutCubic : EasingCurve
{
    public override float Evaluate(float x) => Ease.OutCubic(x);
}

public sealed class EaseInSine : EasingCurve
{
    public override float Evaluate(float x) => Ease.InSine(x);
}

public sealed class EaseOutSine : EasingCurve
{
    public override float Evaluate(float x) => Ease.OutSine(x);
}

public sealed class EaseInOutSine : EasingCurve
{
    public override float Evaluate(float x) => Ease.InOutSine(x);
}
