namespace Brindlefog;

/// <summary>
/// What a newcomer has learned, and what comes next. A lesson is a chain of steps with the same number: what is broken off
/// begins again, so nothing is saved in the middle of it unless a step says so.
/// </summary>
public sealed class Tutorial : ViewModel
{
    /// <summary>The minion on whom upgrades and artefacts are explained: Nibknuckle.</summary>
    public const int TutorialAvatarID = 3;

    /// <summary>Whoever has beaten Gerkin, who waits there, needs nobody to hold his hand.</summary>
    public const int GerkinLevel = 5;

    /// <summary>Who has left this lesson knows that minions can be told how to fight.</summary>
    const int BehaviourLesson = 1;

    readonly TutorialData data;
    readonly bool showTutorial;
    readonly Hints hints;
    readonly Ads ads;
    readonly SaveGames saves;
    TutorialStepIndex? coming;

    /// <param name="mainRaid">Tells who has begun to play before there was anybody to explain it.</param>
    /// <param name="hints">Wait until the newcomer is none any more, as the offers before fights do.</param>
    /// <param name="showTutorial">Without it nobody is shown anything, and everything is open.</param>
    public Tutorial(TutorialConfig config, TutorialData data, Raid mainRaid, Hints hints, Ads ads, SaveGames saves, bool showTutorial)
    {
        (this.data, this.hints, this.ads, this.saves, this.showTutorial) = (data, hints, ads, saves, showTutorial);
        Steps = [.. config.Steps.Select(step => new TutorialStep(step, this))];
        if (!data.IsComplete && mainRaid.MaxStageIndex >= GerkinLevel)
            (data.IsComplete, data.Step) = (true, TutorialStepIndex.Empty.Step);
        IsActive = showTutorial && !data.IsComplete;
        AllowAdsAndHints = !IsActive;
    }

    /// <summary>A minion has grown.</summary>
    public event Action? OnMinionEvolution;

    public IReadOnlyList<TutorialStep> Steps { get; }

    /// <summary>What the player is shown at the moment.</summary>
    public TutorialStep? CurrentStep
    {
        get;
        private set
        {
            if (value is null && coming is null)
                saves.EnableAutoSave();
            setProperty(ref field, value);
        }
    }

    /// <summary>Whether a step is shown or about to be.</summary>
    public bool IsInTutorial => CurrentStep is not null || coming is not null;

    /// <summary>Whether the player still is a newcomer.</summary>
    public bool IsActive { get; private set => setProperty(ref field, value); }

    public bool IsComplete
    {
        get => data.IsComplete;
        private set
        {
            if (!setProperty(() => data.IsComplete, isComplete => data.IsComplete = isComplete, value))
                return;
            IsActive = showTutorial && !value;
            AllowAdsAndHints = !IsActive;
        }
    }

    /// <summary>Whether the player's units survive everything in the fight that is shown.</summary>
    public bool MinionsCannotDie => CurrentStep is { Config.MinionsCannotDie: true };

    public bool EnemyCannotDie => CurrentStep is { Config.EnemyCannotDie: true };

    /// <summary>Whether the player may say how minions fight.</summary>
    public bool UnlockedBehaviourSelection => !IsActive || data.StepsCompleted.Contains(BehaviourLesson);

    bool AllowAdsAndHints { set => hints.AllowShowHints = ads.AllowPreBattlePopup = value; }

    public TutorialStep? this[TutorialStepIndex index] => Steps.FirstOrDefault(step => step.Index == index);

    /// <summary>Whether the lesson to which a step belongs lies behind the player.</summary>
    public bool IsStepComplete(TutorialStepIndex index) => data.StepsCompleted.Contains(index.Step);

    /// <summary>The game begins: goes on with the lesson that was reached.</summary>
    public void Run()
    {
        if (!showTutorial || IsInTutorial || FindNextLesson() is not { } first || (IsComplete && !first.Config.Optional))
            return;
        CurrentStep = first;
    }

    /// <summary>Says that a step will come in a moment. Meanwhile no other can.</summary>
    /// <returns>Whether nobody else is talking.</returns>
    public bool Announce(TutorialStep step)
    {
        if (IsInTutorial || step.IsComplete)
            return false;
        coming = step.Index;
        SaveAt(step);
        return true;
    }

    /// <summary>Whether it still is this step's turn next.</summary>
    public bool IsAnnounced(TutorialStep step) => coming == step.Index;

    /// <summary>Makes the step with this index the current one.</summary>
    public void Activate(TutorialStepIndex index)
    {
        // The fight that has brought up a lesson stays won, whatever becomes of the lesson.
        if (coming == index)
            saves.ForceSave().Forget();
        coming = null;
        CurrentStep = this[index];
    }

    /// <summary>The current step goes without being done.</summary>
    public void Clear() => CurrentStep = null;

    /// <summary>The current step is done. Its lesson is recorded, then saved, and only then the next step begins.</summary>
    public void Complete(TutorialStep step)
    {
        var next = step.Config.NextIndex;
        if (next.Step != step.Index.Step)
        {
            if (IsStepComplete(next))
                next = TutorialStepIndex.Empty;
            data.StepsCompleted.Add(step.Index.Step);
            data.Step = next.Step;
        }
        if (step.Config.SendComplete)
            IsComplete = true;
        SaveAt(step);
        CurrentStep = this[next];
    }

    /// <summary>A lesson that can't be followed any more counts as learned.</summary>
    public void ForceCompleteTutorial(TutorialStepIndex index)
    {
        if (IsStepComplete(index))
            return;
        data.StepsCompleted.Add(index.Step);
        if (data.Step == index.Step)
            data.Step = TutorialStepIndex.Empty.Step;
        if (coming?.Step == index.Step)
            coming = null;
        // Where nobody is talking there is nothing left that keeps the game from saving itself.
        if (CurrentStep is null || CurrentStep.Index.Step == index.Step)
            Clear();
    }

    public void OnMinionEvolved() => OnMinionEvolution?.Invoke();

    /// <summary>The one that was reached, or one that should have followed another which the player has missed or left half way.</summary>
    TutorialStep? FindNextLesson() => data.Step >= 0
        ? this[new(data.Step, 0)]
        : Steps.FirstOrDefault(step => step.Config.Optional && !step.IsComplete && Steps.Any(former => former.Config.NextIndex == step.Index && former.IsComplete));

    void SaveAt(TutorialStep step)
    {
        if (step.Config.ShouldSave || step.Config.SendComplete)
        {
            saves.EnableAutoSave();
            saves.ForceSave().Forget();
        }
        else
        {
            saves.DisableAutoSave();
        }
    }
}
