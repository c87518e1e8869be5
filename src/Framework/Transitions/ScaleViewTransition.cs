namespace Brindlefog.Framework;

/// <summary>Scales up from nothing in several steps, and down in one.</summary>
/// <param name="keys">The scale at the end of each step, and its duration relative to the other steps.</param>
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
