namespace Brindlefog;

/// <summary>
/// Records what a new player has learned, and selects the next step. A lesson is a chain of steps with the same number. An interrupted lesson
/// starts again, so nothing is saved in the middle of one unless a step says so.
/// </summary>
public sealed class Tutorial : ViewModel
{
    /// <summary>Nibknuckle, on whom upgrades and artefacts are explained.</summary>
    public const int TutorialAvatarID = 3;

    /// <summary>The stage with Gerkin. Players who have passed it don't need the tutorial.</summary>
    public const int GerkinLevel = 5;

    /// <summary>After this lesson, players can choose how their minions fight.</summary>
    const int BehaviourLesson = 1;

    readonly TutorialData data;
    readonly bool showTutorial;
    readonly Hints hints;
    readonly Ads ads;
    readonly SaveGames saves;
    TutorialStepIndex? reserved;

    /// <param name="mainRaid">Players who have passed <see cref="GerkinLevel"/> there don't need the tutorial.</param>
    /// <param name="hints">Disabled until the tutorial is complete, like the offers before fights.</param>
    /// <param name="showTutorial">Without it, no lesson is shown and everything is unlocked.</param>
    public Tutorial(TutorialConfig config, TutorialData data, Raid mainRaid, Hints hints, Ads ads, SaveGames saves, bool showTutorial)
    {
        (this.data, this.hints, this.ads, this.saves, this.showTutorial) = (data, hints, ads, saves, showTutorial);
        Steps = [.. config.Steps.Select(step => new TutorialStep(step, this))];
        if (!data.IsComplete && mainRaid.MaxStageIndex >= GerkinLevel)
            (data.IsComplete, data.Step) = (true, TutorialStepIndex.Empty.Step);
        IsActive = showTutorial && !data.IsComplete;
        AllowAdsAndHints = !IsActive;
    }

    public event Action? OnMinionEvolution;

    public IReadOnlyList<TutorialStep> Steps { get; }

    /// <summary>Null while no step is shown.</summary>
    public TutorialStep? CurrentStep
    {
        get;
        private set
        {
            if (value is null && reserved is null)
                saves.EnableAutoSave();
            setProperty(ref field, value);
        }
    }

    /// <summary>Whether a step is shown or reserved.</summary>
    public bool IsInTutorial => CurrentStep is not null || reserved is not null;

    /// <summary>Whether the player is still new.</summary>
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

    /// <summary>Whether the player's units survive everything during the current step.</summary>
    public bool MinionsCannotDie => CurrentStep is { Config.MinionsCannotDie: true };

    public bool EnemyCannotDie => CurrentStep is { Config.EnemyCannotDie: true };

    /// <summary>Whether the player can choose how minions fight.</summary>
    public bool UnlockedBehaviourSelection => !IsActive || data.StepsCompleted.Contains(BehaviourLesson);

    bool AllowAdsAndHints { set => hints.AllowShowHints = ads.AllowPreBattlePopup = value; }

    public TutorialStep? this[TutorialStepIndex index] => Steps.FirstOrDefault(step => step.Index == index);

    /// <summary>Whether the lesson of this step is complete.</summary>
    public bool IsStepComplete(TutorialStepIndex index) => data.StepsCompleted.Contains(index.Step);

    /// <summary>Called when the game starts. Continues with the lesson that was reached.</summary>
    public void Run()
    {
        if (!showTutorial || IsInTutorial || FindNextLesson() is not { } first || (IsComplete && !first.Config.Optional))
            return;
        CurrentStep = first;
    }

    /// <summary>Reserves the next turn for this step. Meanwhile no other one can start.</summary>
    /// <returns>False if another step is shown or reserved, or this one is complete.</returns>
    public bool TryReserve(TutorialStep step)
    {
        if (IsInTutorial || step.IsComplete)
            return false;
        reserved = step.Index;
        SaveAt(step);
        return true;
    }

    public bool IsReserved(TutorialStep step) => reserved == step.Index;

    public void Activate(TutorialStepIndex index)
    {
        // The fight that has started the lesson stays won, even if the lesson is interrupted.
        if (reserved == index)
            saves.ForceSave().Forget();
        reserved = null;
        CurrentStep = this[index];
    }

    /// <summary>Ends the current step without completing it.</summary>
    public void Clear() => CurrentStep = null;

    /// <summary>Records the lesson if this was its last step, saves, and only then starts the next step.</summary>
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

    /// <summary>Marks a lesson as learned that can't be shown any more.</summary>
    public void ForceCompleteTutorial(TutorialStepIndex index)
    {
        if (IsStepComplete(index))
            return;
        data.StepsCompleted.Add(index.Step);
        if (data.Step == index.Step)
            data.Step = TutorialStepIndex.Empty.Step;
        if (reserved?.Step == index.Step)
            reserved = null;
        // If no other lesson is shown, the game may save by itself again.
        if (CurrentStep is null || CurrentStep.Index.Step == index.Step)
            Clear();
    }

    public void OnMinionEvolved() => OnMinionEvolution?.Invoke();

    /// <summary>The lesson that was reached, or one that should have followed a completed lesson but was missed or interrupted.</summary>
    TutorialStep? FindNextLesson() => data.Step >= 0
        ? this[new(data.Step, 0)]
        : Steps.FirstOrDefault(step => step.Config.Optional && !step.IsComplete
            && Steps.Any(previous => previous.Config.NextIndex == step.Index && previous.IsComplete));

    /// <summary>Saves at this step, or stops automatic saving until a step that saves.</summary>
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
