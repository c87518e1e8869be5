namespace Brindlefog;

/// <summary>
/// A step as the player sees it: its text, the number of clicks, and when it is done. When it ends, it stops watching other screens and
/// undoes its changes to them.
/// </summary>
[VMView<TutorialStepUI>(IsOverlay = true)]
public abstract class TutorialStepUIViewModel(TutorialStep step, TutorialScreens game) : ViewModel
{
    readonly List<Action> whileShown = [], always = [];
    int clicksDone;

    public TutorialStep Step => step;

    public string Speech { get; private set => setProperty(ref field, value); } = "";

    /// <summary>Whether the text appears gradually. When only the count in it changes, it appears at once.</summary>
    public bool AnimateSpeech { get; private set; } = true;

    /// <summary>Whether the player has done the step and is watching the result.</summary>
    public bool IsBusy { get; protected set => setProperty(ref field, value); }

    /// <summary>Whether the player uses the control itself instead of clicking the ring.</summary>
    public virtual bool IsDoneOnScreen => false;

    /// <summary>Whether the player can do anything on the screen below.</summary>
    public virtual bool AllowsAnyInput => false;

    /// <summary>Whether the player only watches, with nothing to read or click.</summary>
    public bool IsInvisible => step.Config.HideCharacter && step.Config.HideCircle;

    /// <summary>Whether this is the very first step. It offers the settings, where players can switch to an existing account.</summary>
    public bool IsWelcome => step.Index is { Step: 0, SubStep: 0 };

    protected TutorialScreens Game => game;

    protected Tutorial Tutorial => game.Features.Tutorial;

    protected bool IsShown { get; private set; }

    /// <summary>Called at the start of the game, for steps that start by themselves.</summary>
    internal void Wait()
    {
        if (!step.IsComplete)
            onWait();
    }

    /// <summary>Called when this step becomes the current one.</summary>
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

    /// <summary>Called when another step becomes the current one, or none.</summary>
    internal void End()
    {
        IsShown = false;
        Release(whileShown);
        if (step.IsComplete)
            Release(always);
    }

    public void GoToSettings() => game.Map.GoToSettings();

    /// <summary>Called when the ring is clicked.</summary>
    public virtual void Press() => Complete();

    /// <summary>Counts one click. After the last one, the next step begins.</summary>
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

    /// <summary>Whether the step is possible. Otherwise it is skipped.</summary>
    protected virtual bool CanBeDone => true;

    /// <summary>Override this to watch for what starts the step.</summary>
    protected virtual void onWait() { }

    protected virtual void onPrepare() { }

    protected virtual void onComplete() { }

    /// <summary>Starts this step in the next moment. Ignored while another one is shown, so call it again then.</summary>
    protected void Activate()
    {
        if (Tutorial.TryReserve(step))
            runDelayed(() =>
            {
                if (!IsDisposed && Tutorial.IsReserved(step))
                    Tutorial.Activate(step.Index);
            }, 1);
    }

    /// <summary>Listens to a property until the step ends.</summary>
    protected void Watch(IPropertyNotifier model, string property, Action look) => Watch(whileShown, model, property, look);

    /// <summary>Listens to a property until the lesson is complete.</summary>
    protected void WaitFor(IPropertyNotifier model, string property, Action look) => Watch(always, model, property, look);

    /// <summary>Changes another screen, and changes it back when the step ends.</summary>
    protected void ChangeWhileShown(Action change, Action changeBack)
    {
        change();
        whileShown.Add(changeBack);
    }

    protected void RunWhenDone(Action release) => always.Add(release);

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
            SafeInvoker.Run(release, nameof(Release));
    }

    void ShowSpeech(bool isNew)
    {
        AnimateSpeech = isNew;
        Speech = step.Config.Speech is { Length: > 0 } key ? Localizer.LocalizeFormatted(key, step.Config.RequiredClicks - clicksDone) : "";
    }
}
