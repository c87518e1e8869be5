/*
 * Checks each tutorial step on its own, then the list of steps as a whole, then each lesson. A
 * lesson is the group of steps that share Index.Step, and CheckLesson gets it sorted by SubStep.
 * The arrays of step names decide which rules apply there, so a new step that starts by itself,
 * gives something or needs an open screen has to be added to them. Static initializers run in the
 * order of the text, so onceOnly must stay above selfStarting, which includes it.
 */
namespace Brindlefog;

/// <summary>Checks that players can't get stuck in a lesson, wherever they interrupt it.</summary>
sealed class TutorialCheck : ISectionCheck
{
    /// <summary>First steps of lessons that aren't repeated after an interruption, so each of their steps must be saved.</summary>
    static readonly string[] onceOnly = ["OpenReplicator", "OpenTavern", "OpenSpinWheel"];

    /// <summary>First steps of lessons that start without another step leading to them.</summary>
    static readonly string[] selfStarting = [.. onceOnly, "OpenReset", "OpenAvatarSpecials", "UnlockedTraps", "WatchGerkinLose", "WatchGerkinWin"];

    /// <summary>Steps that wait for something on a screen that isn't open after a start.</summary>
    static readonly string[] needsScreen =
    [
        "CloseView", "StartRaid", "StartBattle", "WatchBattle", "ContinueBattle", "DragBattleAvatar", "OpenAvatarDetails", "SelectAvatarBehaviour",
        "DragBattleTrap", "OpenTraps", "OpenTrapDetails", "DragAvatar", "DragArtefact", "OpenTrainerDetails", "SelectAvatarSpecial", "OpenSpecialSlot",
        "AssignReplicatorMinion", "AssignTavernMinion", "StartTavernMission", "CollectTavernMission", "EndTavernMission", "StartSpin", "CollectSpin",
    ];

    /// <summary>Steps that give the player something.</summary>
    static readonly string[] rewarding = ["GetReward", "GetMissingMinion", "RewardRunes", "CollectSpin", "StartSpin"];

    public void Check(ConfigData config, Findings findings)
    {
        var steps = config.Tutorial.Steps;
        // A tutorial without steps is allowed. Without this return, the checks below for steps
        // that must exist would fail.
        if (steps.Count == 0)
            return;
        // A set keeps each index once, which the comparison of the counts below relies on: 0 - 0,
        // 0 - 1 and 0 - 1 are three steps but two indices.
        var indices = steps.Select(step => step.Index).ToHashSet();
        foreach (var step in steps)
        {
            var entry = Entry(step);
            findings.Require(TutorialSteps.Names.Contains(step.StepClass), entry, "stepClass must be one of TutorialSteps");
            findings.Require(step.NextIndex.IsEmpty || indices.Contains(step.NextIndex), entry,
                $"nextIndex must be the index of another step, but is {step.NextIndex.Step} - {step.NextIndex.SubStep}");
            // Within a lesson the way leads only forward, so it can't form a loop: 3 - 1 may go on
            // to 3 - 2, but not to 3 - 1 or 3 - 0. Links to another lesson aren't restricted here.
            findings.Require(step.NextIndex.Step != step.Index.Step || step.NextIndex.SubStep > step.Index.SubStep, entry,
                $"nextIndex must be a later step, but is {step.NextIndex.Step} - {step.NextIndex.SubStep}");
            findings.Require(step.RequiredClicks > 0, entry, $"requiredClicks must be above 0, but is {step.RequiredClicks}");
            // Other steps pass at once, because && binds more tightly than ||. A GetReward step
            // without a reward fails.
            findings.Require(step.StepClass != "GetReward" || step.Rewards is { } reward && reward.SplitIntoSingularConfigs().Count() == 1, entry,
                "reward must have exactly one item");
            findings.Require(step.HideCharacter == string.IsNullOrEmpty(step.Speech), entry, "must have either a speech or hideCharacter");
        }
        findings.Require(indices.Count == steps.Count, "tutorial", "must have a different index for each step");
        findings.Require(indices.Contains(new(0, 0)), "tutorial", "must have a step 0 - 0, because it is the first");
        findings.Require(steps.Any(step => step.SendComplete), "tutorial",
            "must have a step with sendComplete, because players would otherwise never see traps, hints and ratings");
        findings.Require(steps.Any(step => step is { StepClass: "WatchGerkinLose", Index: { Step: 6, SubStep: 0 } }), "tutorial",
            "must have WatchGerkinLose as the step 6 - 0, because WatchGerkinWin waits for that step");

        // Sorting lets CheckLesson take the first and last elements as start and end of the
        // lesson, whatever the order in the configuration. A group is never empty, so both exist.
        foreach (var lesson in steps.GroupBy(step => step.Index.Step))
            CheckLesson([.. lesson.OrderBy(step => step.Index.SubStep)], steps, findings);
    }

    static void CheckLesson(TutorialStepConfig[] lesson, IReadOnlyList<TutorialStepConfig> all, Findings findings)
    {
        var (first, last) = (lesson[0], lesson[^1]);
        var entry = $"tutorial, lesson {first.Index.Step}";
        // Lesson 0 needs no link, because the tutorial begins with it. A link from inside the same
        // lesson doesn't count, because it can't bring the player there.
        var isLinked = first.Index.Step == 0 || all.Any(step => step.NextIndex == first.Index && step.Index.Step != first.Index.Step);
        var startsItself = selfStarting.Contains(first.StepClass);
        findings.Require(first.Index.SubStep == 0, entry, "must begin with subStep 0");
        findings.Require(isLinked || startsItself, entry, "must be the nextIndex of a step in another lesson, or begin with a step that starts by itself");
        findings.Require(!startsItself || first.Optional, entry, "must begin with an optional step, because it would otherwise interrupt other lessons");
        findings.Require(!isLinked || !needsScreen.Contains(first.StepClass), entry,
            $"must begin on the map, because no other screen is open after a restart, but begins with {first.StepClass}");
        findings.Require(last.ShouldSave || last.SendComplete, entry, "must have shouldSave in its last step");
        // These lessons need the opposite of the saving rule below, so they return before it.
        if (onceOnly.Contains(first.StepClass))
        {
            findings.Require(lesson.All(step => step.ShouldSave), entry, "must have shouldSave in every step, because it never starts again");
            return;
        }
        // The game can still save during the first step. After it, automatic saving is off until the end of the lesson.
        findings.Require(!rewarding.Contains(first.StepClass), entry,
            "must not give anything in its first step, because players who interrupt the lesson would get it again");
        // A lesson with the steps 0, 1 and 2 may have shouldSave only in step 2. SkipLast leaves
        // nothing of a lesson with one step, so that passes.
        findings.Require(lesson.SkipLast(1).All(step => !step.ShouldSave), entry,
            "must have shouldSave only in its last step, because an interrupted lesson starts again");
    }

    static string Entry(TutorialStepConfig step) => $"tutorial, {step.Index.Step} - {step.Index.SubStep} ({step.StepClass})";
}
