namespace Brindlefog.Framework;

/// <summary>Activates a node when its view is shown and deactivates it when the view is hidden.</summary>
/// <param name="node">Null for the parent.</param>
public sealed class ToggleStateViewTransition(Node? node = null) : ViewTransition
{
    /// <summary>Set it to false for a node that is only active while the view is hidden.</summary>
    public bool ActivateOnEnter { get; init; } = true;

    protected override void onCreateEnterSequence(Sequence sequence) => Toggle(sequence, ActivateOnEnter);

    protected override void onCreateExitSequence(Sequence sequence) => Toggle(sequence, !ActivateOnEnter);

    void Toggle(Sequence sequence, bool isActive) => sequence.Call(() => (node ?? Target).Active = isActive);
}
