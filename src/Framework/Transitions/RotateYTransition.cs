namespace Brindlefog.Framework;

/// <summary>Turns in like a card that stood on its edge, and out the same way.</summary>
public sealed class RotateYTransition : ViewTransition
{
    /// <summary>Degrees at which it can't be seen.</summary>
    public float Away { get; init; } = 90;

    protected override void onCreateEnterSequence(Sequence sequence) =>
        sequence.Call(() => Target.Turn = Away).Append(Target.TurnTo(0, EnterDuration));

    protected override void onCreateExitSequence(Sequence sequence) =>
        sequence.Call(() => Target.Turn = 0).Append(Target.TurnTo(Away, ExitDuration));
}
