namespace Brindlefog.Utilities;

/// <summary>One of the engine's ways to speed up or slow down, as an object that can be handed on.</summary>
public abstract class EasingCurve
{
    /// <summary>From the share of the time to the share of the way, both 0 to 1.</summary>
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
