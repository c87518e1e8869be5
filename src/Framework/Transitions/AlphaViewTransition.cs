namespace Brindlefog.Framework;

/// <summary>Fades in as far as the node was opaque when it was made, and out.</summary>
public sealed class AlphaViewTransition : ViewTransition
{
    float alpha;

    /// <summary>Whether the target is a single shape: nothing in it can shine through, so it fades without a layer.</summary>
    public bool IsOfOneShape { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        alpha = Target.Alpha;
        Target.FadesAsOne = !IsOfOneShape;
    }

    protected override void onCreateEnterSequence(Sequence sequence) => sequence.Append(Target.FadeTo(alpha, EnterDuration));

    protected override void onCreateExitSequence(Sequence sequence) => sequence.Append(Target.FadeTo(0, ExitDuration));
}
