namespace Brindlefog.Framework;

/// <summary>
/// A screen, a popup or a part of one that can be shown and hidden. The constructor builds its tree; the <see cref="ViewTransition"/>s in
/// that tree play when it is shown and hidden. Before it is shown for the first time, it is drawn like any other node.
/// </summary>
public abstract class View : Stack
{
    readonly List<ViewTransition> transitions = [];
    Sequence? runningTransitions;
    bool wasShown;

    public event Action<VisibilityState>? OnVisibilityStateChanged;

    public enum VisibilityState { Unset, Visible, Invisible }

    public VisibilityState Visibility { get; private set; }

    /// <summary>One of <see cref="Layers"/>; null for pages. In front of a view with a higher layer, it is drawn in that layer.</summary>
    public int? Layer
    {
        get;
        protected set => ZIndex = field = value;
    }

    /// <summary>Whether it is shown above the current screen without hiding it.</summary>
    public bool IsOverlay { get; internal set; }

    /// <summary>Whether the back key does nothing while this is shown.</summary>
    protected internal bool BlocksBackKey { get; protected set; }

    /// <summary>The view model that is shown, whatever its type.</summary>
    public virtual ViewModel? BoundTo => null;

    protected virtual bool AnimateTransition => true;

    public virtual void Show()
    {
        if (Visibility == VisibilityState.Visible)
            return;
        Active = true;
        SetVisibility(VisibilityState.Visible);

        // The enter transitions start from where the exit transitions end.
        if (!wasShown)
            Play(transition => transition.ExitSequence)?.Complete();
        wasShown = true;
        var enter = Play(transition => transition.EnterSequence);
        if (!AnimateTransition)
            enter?.Complete();
        OnShown();
    }

    /// <summary>Takes no more input from now on, even while it is still fading out.</summary>
    public virtual void Hide()
    {
        if (Visibility == VisibilityState.Invisible)
            return;
        SetVisibility(VisibilityState.Invisible);

        if (wasShown && Play(transition => transition.ExitSequence) is { } exit)
        {
            exit.Then(() => Active = false);
            if (!AnimateTransition)
                exit.Complete();
        }
        else
        {
            Active = false;
        }
    }

    public void UpdateVisibility(bool isVisible)
    {
        if (isVisible)
            Show();
        else
            Hide();
    }

    /// <summary>Called each time the view appears, also when a page that hid it closes, but not when an overlay above it closes.</summary>
    protected virtual void OnShown() { }

    /// <summary>Sets up the view for a caller that doesn't know the type of its view model.</summary>
    internal virtual void Bind(ViewModel viewModel) =>
        throw new ArgumentException($"{Name} doesn't take a view model, but got one of type {viewModel.GetType()}");

    internal void Add(ViewTransition transition) => transitions.Add(transition);

    internal void Remove(ViewTransition transition) => transitions.Remove(transition);

    void SetVisibility(VisibilityState state)
    {
        Visibility = state;
        IgnoresPointer = state == VisibilityState.Invisible;
        OnVisibilityStateChanged?.Invoke(state);
    }

    /// <summary>Plays all transitions at once, in real time, because popups also open while the game is paused.</summary>
    /// <returns>Null if there are no transitions.</returns>
    Sequence? Play(Func<ViewTransition, Sequence> getSequence)
    {
        runningTransitions?.Stop();
        if (transitions.Count == 0)
            return null;
        runningTransitions = new Sequence(this).InRealTime();
        foreach (var transition in transitions)
            runningTransitions.Insert(0, getSequence(transition));
        runningTransitions.Start();
        return runningTransitions;
    }
}
