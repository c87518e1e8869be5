namespace Brindlefog.Framework;

/// <summary>
/// How the node it stands in comes and goes with its view. Any number of them can stand anywhere in a view: a fade in the
/// dark behind a popup, a jump in its frame.
/// </summary>
public abstract class ViewTransition : Behaviour
{
    View? view;

    /// <summary>Seconds, as all of these.</summary>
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

    /// <summary>Also brings a new view to where it enters from: its end is then reached at once.</summary>
    protected abstract void onCreateExitSequence(Sequence sequence);

    protected override void OnCreated()
    {
        view = FindAbove<View>();
        view?.Add(this);
    }

    protected override void OnDestroyed() => view?.Remove(this);
}
