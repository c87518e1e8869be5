namespace Brindlefog.Framework;

/// <summary>Rotates in around the vertical axis, like a card, and out again.</summary>
public sealed class RotateYTransition : ViewTransition
{
    /// <summary>Degrees at which the node is invisible.</summary>
    public float HiddenAngle { get; init; } = 90;

    protected override void onCreateEnterSequence(Sequence sequence) =>
        sequence.Call(() => Target.RotationY = HiddenAngle).Append(Target.RotateYTo(0, EnterDuration));

    protected override void onCreateExitSequence(Sequence sequence) =>
        sequence.Call(() => Target.RotationY = 0).Append(Target.RotateYTo(HiddenAngle, ExitDuration));
}
