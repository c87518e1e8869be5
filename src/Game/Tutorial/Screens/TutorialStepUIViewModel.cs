namespace Brindlefog;

/// <summary>
/// A step as the player sees it: its text, the number of clicks, and when it is done. When it ends, it stops watching other screens and
/// undoes its changes to them.
/// </summary>
[VMView<TutorialStepUI>(IsOverlay = true)]
public abstract class TutorialStepUIViewModel(TutorialStep step, TutorialScreens screens) : ViewModel
{
    /// <summary>
    /// Clean-ups that run when the step ends, and those that only run then if its lesson is complete. Otherwise these run when this is disposed.
    /// </summary>
    readonly List<Action> whenEnded = [], whenDone = [];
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

    protected TutorialScreens Screens => screens;

    protected Tutorial Tutorial => screens.Features.Tutorial;

    protected bool IsShown { get; private set; }

    /// <summary>Called at the start of the game, for steps that start by themselves.</summary>
    internal void WatchForStart()
    {
        if (!step.IsComplete)
            onWatchForStart();
    }

    /// <summary>Called when this step becomes the current one.</summary>
    internal void Prepare()
    {
        (IsShown, IsBusy, clicksDone) = (true, false, 0);
        ShowSpeech(isNew: true);
        if (screens.IsMet(step.Config.Unless))
            Tutorial.Complete(step);
        else if (CanBeDone)
            onPrepare();
        else
            Skip();
    }

    /// <summary>Called when another step becomes the current one, or none.</summary>
    internal void End()
    {
        IsShown = false;
        RunAll(whenEnded);
        if (step.IsComplete)
            RunAll(whenDone);
    }

    public void GoToSettings() => screens.Map.GoToSettings();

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
        RunAll(whenDone);
    }

    /// <summary>Whether the step is possible. Otherwise it isn't shown, and <see cref="onComplete"/> runs at once.</summary>
    protected virtual bool CanBeDone => true;

    /// <summary>Override this to watch for what starts the step.</summary>
    protected virtual void onWatchForStart() { }

    protected virtual void onPrepare() { }

    protected virtual void onComplete() { }

    /// <summary>Starts this step in the next frame. Ignored while another one is shown, so call it again then.</summary>
    protected void Activate()
    {
        if (Tutorial.TryReserve(step))
            runDelayed(() =>
            {
                if (!IsDisposed && Tutorial.IsReserved(step))
                    Tutorial.Activate(step.Index);
            }, milliseconds: 1);
    }

    /// <summary>Listens to a property until the step ends.</summary>
    protected void Watch(IPropertyNotifier model, string property, Action onChange) => Watch(whenEnded, model, property, onChange);

    /// <summary>Listens to a property until the step ends with its lesson complete, or until this is disposed.</summary>
    protected void WatchUntilDone(IPropertyNotifier model, string property, Action onChange) => Watch(whenDone, model, property, onChange);

    /// <summary>Changes another screen, and changes it back when the step ends.</summary>
    protected void ChangeWhileShown(Action change, Action changeBack)
    {
        change();
        whenEnded.Add(changeBack);
    }

    protected void RunWhenDone(Action cleanUp) => whenDone.Add(cleanUp);

    static void Watch(List<Action> cleanUps, IPropertyNotifier model, string property, Action onChange)
    {
        var binding = new PropertyBinding().Register(property, onChange).Bind(model);
        cleanUps.Add(() => binding.Free(model));
    }

    static void RunAll(List<Action> cleanUps)
    {
        Action[] all = [.. cleanUps];
        cleanUps.Clear();
        foreach (var cleanUp in all)
            SafeInvoker.Run(cleanUp, "Cleaning up after a step of the tutorial");
    }

    void Skip()
    {
        clicksDone = step.Config.RequiredClicks - 1;
        Complete();
    }

    void ShowSpeech(bool isNew)
    {
        AnimateSpeech = isNew;
        Speech = step.Config.Speech is { Length: > 0 } key ? Localizer.LocalizeFormatted(key, step.Config.RequiredClicks - clicksDone) : "";
    }
}
