namespace Brindlefog.Framework;

/// <summary>
/// Animates its parent when the view around it is shown or hidden. A view can have any number of transitions, for example one for the dark
/// background of a popup and one for its frame.
/// </summary>
public abstract class ViewTransition : Behaviour
{
    View? view;

    /// <summary>Seconds, like all durations and delays here.</summary>
    public double EnterDuration { get; init; } = .3;

    public double EnterDelay { get; init; }

    public double ExitDuration { get; init; } = .3;

    public double ExitDelay { get; set; }

    internal Sequence EnterSequence
    {
        get
        {
            var sequence = new Sequence(this) { Delay = EnterDelay };
            onCreateEnterSequence(sequence);
            return sequence;
        }
    }

    internal Sequence ExitSequence
    {
        get
        {
            var sequence = new Sequence(this) { Delay = ExitDelay };
            onCreateExitSequence(sequence);
            return sequence;
        }
    }

    protected abstract void onCreateEnterSequence(Sequence sequence);

    /// <summary>
    /// This sequence is also completed at once before a view is first shown, so that the node is where the enter sequence starts.
    /// </summary>
    protected abstract void onCreateExitSequence(Sequence sequence);

    protected override void OnCreated()
    {
        view = FindAncestor<View>();
        view?.Add(this);
    }

    protected override void OnDestroyed() => view?.Remove(this);
}
