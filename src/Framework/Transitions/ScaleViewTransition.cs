namespace Brindlefog.Framework;

/// <summary>Grows out of nothing, in steps, and shrinks away.</summary>
/// <param name="keys">The scales on the way, each with its share of the time.</param>
public class ScaleViewTransition(params (float Scale, float Weight)[] keys) : ViewTransition
{
    protected override void onCreateEnterSequence(Sequence sequence)
    {
        var sum = keys.Sum(key => key.Weight);
        foreach (var (scale, weight) in keys)
            sequence.Append(Target.ScaleTo(scale, EnterDuration * weight / sum));
    }

    protected override void onCreateExitSequence(Sequence sequence) => sequence.Append(Target.ScaleTo(0, ExitDuration));
}
