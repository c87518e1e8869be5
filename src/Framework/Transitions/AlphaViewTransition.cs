namespace Brindlefog.Framework;

/// <summary>Fades the node in, up to the opacity that it had when it was created, and out.</summary>
public sealed class AlphaViewTransition : ViewTransition
{
    float alpha;

    /// <summary>Whether the node is a single shape. It can fade without a layer then, because nothing in it shines through.</summary>
    public bool IsSingleShape { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        alpha = Target.Alpha;
        Target.HasGroupOpacity = !IsSingleShape;
    }

    protected override void onCreateEnterSequence(Sequence sequence) => sequence.Append(Target.FadeTo(alpha, EnterDuration));

    protected override void onCreateExitSequence(Sequence sequence) => sequence.Append(Target.FadeTo(0, ExitDuration));
}
