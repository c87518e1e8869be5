namespace Brindlefog.Framework;

/// <summary>
/// A screen, a popup or a part of one that can be shown and hidden. Its constructor writes its tree; the transitions that
/// stand in it play when it comes and goes. A view that nobody has shown or hidden yet is drawn like any other node.
/// </summary>
public abstract class View : Stack
{
    readonly List<ViewTransition> transitions = [];
    Sequence? playing;
    bool wasShown;

    public event Action<VisibilityState>? OnVisibilityStateChanged;

    public enum VisibilityState { Unset, Visible, Invisible }

    public VisibilityState Visibility { get; private set; }

    /// <summary>The lowest place that it takes among the windows, of <see cref="Layers"/>; none for pages. Over a higher one it lies as high as that.</summary>
    public int? Layer
    {
        get;
        protected set => Order = field = value;
    }

    /// <summary>Whether it lies above the current screen without replacing it.</summary>
    public bool IsOverlay { get; internal set; }

    /// <summary>Whether the back key closes nothing while this is shown.</summary>
    protected internal bool KeepsBackKey { get; protected set; }

    /// <summary>What it shows, for those who know it only as a view.</summary>
    public virtual ViewModel? BoundTo => null;

    protected virtual bool AnimateTransition => true;

    public virtual void Show()
    {
        if (Visibility == VisibilityState.Visible)
            return;
        Active = true;
        Change(VisibilityState.Visible);

        // A new view enters from where others have left to.
        if (!wasShown)
            Play(transition => transition.ExitSequence)?.Complete();
        wasShown = true;
        var enter = Play(transition => transition.EnterSequence);
        if (!AnimateTransition)
            enter?.Complete();
        OnShown();
    }

    /// <summary>
    /// From here on the view takes no input, however long it is still to be seen. One that doesn't animate stays in sight,
    /// below what covers it.
    /// </summary>
    public virtual void Hide()
    {
        if (Visibility == VisibilityState.Invisible)
            return;
        Change(VisibilityState.Invisible);

        if (!wasShown)
            Active = false;
        else if (AnimateTransition && Play(transition => transition.ExitSequence)?.Then(() => Active = false) is null)
            Active = false;
    }

    /// <summary>Shows or hides it.</summary>
    public void UpdateVisibility(bool isVisible)
    {
        if (isVisible)
            Show();
        else
            Hide();
    }

    /// <summary>It has come into sight. Not told again when something that lay above it goes.</summary>
    protected virtual void OnShown() { }

    /// <summary>For those who know the view model only as such.</summary>
    internal virtual void Bind(ViewModel viewModel) =>
        throw new ArgumentException($"{Name} shows no view model, so none of type {viewModel.GetType()}");

    internal void Add(ViewTransition transition) => transitions.Add(transition);

    internal void Remove(ViewTransition transition) => transitions.Remove(transition);

    void Change(VisibilityState state)
    {
        Visibility = state;
        LetsPointerThrough = state == VisibilityState.Invisible;
        OnVisibilityStateChanged?.Invoke(state);
    }

    /// <summary>All transitions at once, in real time: a popup opens also while the game stands still.</summary>
    Sequence? Play(Func<ViewTransition, Sequence> part)
    {
        playing?.Stop();
        if (transitions.Count == 0)
            return null;
        playing = new Sequence(this).InRealTime();
        foreach (var transition in transitions)
            playing.Insert(0, part(transition));
        playing.Start();
        return playing;
    }
}
