namespace Brindlefog;

/// <summary>
/// A step as the player sees it: what is said, how often something is to be pressed, and what counts as done. What one
/// watches and changes on other screens while it is shown ends with it, however that happens.
/// </summary>
[VMView<TutorialStepUI>(IsOverlay = true)]
public abstract class TutorialStepUIViewModel(TutorialStep step, TutorialScreens game) : ViewModel
{
    readonly List<Action> whileShown = [], always = [];
    int clicksDone;

    public TutorialStep Step => step;

    public string Speech { get; private set => setProperty(ref field, value); } = "";

    /// <summary>Whether the words appear as they are spoken. A count that goes down is there at once.</summary>
    public bool AnimateSpeech { get; private set; } = true;

    /// <summary>The player has done his part and watches what comes of it.</summary>
    public bool IsBusy { get; protected set => setProperty(ref field, value); }

    /// <summary>Whether the player does it on the screen below, and not by pressing the circle.</summary>
    public virtual bool IsByHand => false;

    /// <summary>Whether the player does on the screen below whatever he likes.</summary>
    public virtual bool IsFree => false;

    /// <summary>Whether there is nothing to say and to press: the player just watches.</summary>
    public bool IsQuiet => step.Config.HideCharacter && step.Config.HideCircle;

    /// <summary>The first words of all. Whoever has played elsewhere can go to his account before he hears any more.</summary>
    public bool IsWelcome => step.Index is { Step: 0, SubStep: 0 };

    protected TutorialScreens Game => game;

    protected Tutorial Tutorial => game.Features.Tutorial;

    protected bool IsShown { get; private set; }

    /// <summary>From the start of the game on, for steps that come by themselves.</summary>
    internal void Wait()
    {
        if (!step.IsComplete)
            onWait();
    }

    /// <summary>The step's turn has come.</summary>
    internal void Prepare()
    {
        (IsShown, IsBusy, clicksDone) = (true, false, 0);
        ShowSpeech(isNew: true);
        if (game.Is(step.Config.Unless))
            Tutorial.Complete(step);
        else if (CanBeDone)
            onPrepare();
        else
            Complete();
    }

    /// <summary>Another step's turn has come, or nobody's.</summary>
    internal void End()
    {
        IsShown = false;
        Release(whileShown);
        if (step.IsComplete)
            Release(always);
    }

    public void GoToSettings() => game.Map.GoToSettings();

    /// <summary>What the circle does.</summary>
    public virtual void Press() => Complete();

    /// <summary>Once more of what was asked for. After the last time the next step begins.</summary>
    public void Complete()
    {
        if (!IsShown || Tutorial.CurrentStep != step)
            return;
        clicksDone++;
        onComplete();
        if (clicksDone < step.Config.RequiredClicks)
            ShowSpeech(isNew: false);
        else
            Tutorial.Complete(step);
    }

    protected override void onDispose()
    {
        End();
        Release(always);
    }

    /// <summary>Whether the player can do what is asked for. Nobody waits for what can't happen.</summary>
    protected virtual bool CanBeDone => true;

    /// <summary>To watch what brings the step up.</summary>
    protected virtual void onWait() { }

    protected virtual void onPrepare() { }

    protected virtual void onComplete() { }

    /// <summary>Asks for a turn in a moment. While somebody else is talking nothing happens, and it may ask again.</summary>
    protected void Activate()
    {
        if (Tutorial.Announce(step))
            runDelayed(() =>
            {
                if (!IsDisposed && Tutorial.IsAnnounced(step))
                    Tutorial.Activate(step.Index);
            }, 1);
    }

    /// <summary>Hears of a property until the step ends.</summary>
    protected void Watch(IPropertyNotifier model, string property, Action look) => Watch(whileShown, model, property, look);

    /// <summary>Hears of a property until the lesson is done.</summary>
    protected void WaitFor(IPropertyNotifier model, string property, Action look) => Watch(always, model, property, look);

    /// <summary>Changes something about another screen and changes it back when the step ends.</summary>
    protected void Meanwhile(Action change, Action changeBack)
    {
        change();
        whileShown.Add(changeBack);
    }

    protected void WaitUntilDone(Action release) => always.Add(release);

    static void Watch(List<Action> releases, IPropertyNotifier model, string property, Action look)
    {
        var binding = new PropertyBinding().Register(property, look).Bind(model);
        releases.Add(() => binding.Free(model));
    }

    static void Release(List<Action> releases)
    {
        Action[] all = [.. releases];
        releases.Clear();
        foreach (var release in all)
            Guard.Run(release, nameof(Release));
    }

    void ShowSpeech(bool isNew)
    {
        AnimateSpeech = isNew;
        Speech = step.Config.Speech is { Length: > 0 } key ? Localizer.LocalizeFormatted(key, step.Config.RequiredClicks - clicksDone) : "";
    }
}
