namespace Brindlefog.Framework;

/// <summary>Switches a node on when its view has come, and off when it goes: a camera on the world, a crowd of particles.</summary>
/// <param name="node">Without one, the node it stands in.</param>
public sealed class ToggleStateViewTransition(Node? node = null) : ViewTransition
{
    /// <summary>Off for what is there only while the view isn't.</summary>
    public bool ActivateOnEnter { get; init; } = true;

    protected override void onCreateEnterSequence(Sequence sequence) => Toggle(sequence, ActivateOnEnter);

    protected override void onCreateExitSequence(Sequence sequence) => Toggle(sequence, !ActivateOnEnter);

    void Toggle(Sequence sequence, bool isActive) => sequence.Call(() => (node ?? Target).Active = isActive);
}
