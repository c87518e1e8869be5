namespace Brindlefog;

/// <summary>Checks that players can't get stuck in a lesson, wherever they interrupt it.</summary>
sealed class TutorialCheck : ISectionCheck
{
    /// <summary>First steps of lessons that aren't repeated after an interruption, so each of their steps must be saved.</summary>
    static readonly string[] onceOnly = ["OpenReplicator", "OpenTavern", "OpenSpinWheel"];

    /// <summary>Steps that start without another step leading to them.</summary>
    static readonly string[] selfStarting = [.. onceOnly, "OpenReset", "OpenAvatarSpecials", "UnlockedTraps", "WatchGerkinLose", "WatchGerkinWin"];

    /// <summary>Steps that wait for something on a screen that isn't open after a start.</summary>
    static readonly string[] needsScreen =
    [
        "CloseView", "StartRaid", "StartBattle", "WatchBattle", "ContinueBattle", "DragBattleAvatar", "OpenAvatarDetails", "SelectAvatarBehaviour",
        "DragBattleTrap", "OpenTraps", "OpenTrapDetails", "DragAvatar", "DragArtefact", "OpenTrainerDetails", "SelectAvatarSpecial", "OpenSpecialSlot",
        "AssignReplicatorMinion", "AssignTavernMinion", "StartTavernMission", "CollectTavernMission", "EndTavernMission", "StartSpin", "CollectSpin",
    ];

    static readonly string[] givers = ["GetReward", "GetMissingMinion", "RewardRunes", "CollectSpin", "StartSpin"];

    public void Check(ConfigData config, Findings findings)
    {
        var steps = config.Tutorial.Steps;
        if (steps.Count == 0)
            return;
        var known = steps.Select(step => step.Index).ToHashSet();
        var mute = steps.Where(step => step.HideCharacter != string.IsNullOrEmpty(step.Speech));
        foreach (var step in steps)
        {
            var entry = Entry(step);
            findings.Require(TutorialSteps.Names.Contains(step.StepClass), entry, "asks for something that there is");
            findings.Require(step.NextIndex.IsEmpty || known.Contains(step.NextIndex), entry, $"leads to a step that there is, not to {step.NextIndex}");
            findings.Require(step.NextIndex.Step != step.Index.Step || step.NextIndex.SubStep > step.Index.SubStep, entry, "leads to a later step");
            findings.Require(step.RequiredClicks > 0, entry, "has requiredClicks above 0");
            findings.Require(step.StepClass != "GetReward" || step.Rewards is { } gift && gift.SplitIntoSingularConfigs().Count() == 1, entry, "gives exactly one item");
        }
        foreach (var step in mute)
            findings.Require(false, Entry(step), "has a speech if Tonka is visible, and only then");
        findings.Require(known.Count == steps.Count, "tutorial", "has each index once");
        findings.Require(known.Contains(new(0, 0)), "tutorial", "begins with 0 - 0");
        findings.Require(steps.Any(step => step.SendComplete), "tutorial", "has a step that completes it, otherwise players never see traps, hints and ratings");
        findings.Require(steps.Any(step => step is { StepClass: "WatchGerkinLose", Index: { Step: 6, SubStep: 0 } }), "tutorial", "loses against Gerkin in 6 - 0");

        foreach (var lesson in steps.GroupBy(step => step.Index.Step))
            CheckLesson([.. lesson.OrderBy(step => step.Index.SubStep)], steps, findings);
    }

    static void CheckLesson(TutorialStepConfig[] lesson, IReadOnlyList<TutorialStepConfig> all, Findings findings)
    {
        var (first, last) = (lesson[0], lesson[^1]);
        var entry = $"tutorial, lesson {first.Index.Step}";
        var isLinked = first.Index.Step == 0 || all.Any(step => step.NextIndex == first.Index && step.Index.Step != first.Index.Step);
        var startsItself = selfStarting.Contains(first.StepClass);
        findings.Require(first.Index.SubStep == 0, entry, "begins with its step 0");
        findings.Require(isLinked || startsItself, entry, "can be reached");
        findings.Require(!startsItself || first.Optional, entry, "is optional, so that it doesn't interrupt another lesson");
        findings.Require(!isLinked || !needsScreen.Contains(first.StepClass), entry, "begins on the map, because no other screen is open after a start");
        findings.Require(last.ShouldSave || last.SendComplete, entry, "saves in its last step");
        if (onceOnly.Contains(first.StepClass))
        {
            findings.Require(lesson.All(step => step.ShouldSave), entry, "saves in every step, because it never starts again");
            return;
        }
        findings.Require(!givers.Contains(first.StepClass), entry, "gives nothing in its first step, otherwise players who interrupt it would get it again");
        findings.Require(lesson.SkipLast(1).All(step => !step.ShouldSave) || lesson.Length == 1, entry, "saves in its last step only, because an interrupted lesson starts again");
    }

    static string Entry(TutorialStepConfig step) => $"tutorial, {step.Index.Step} - {step.Index.SubStep} ({step.StepClass})";
}
