namespace Brindlefog;

/// <summary>One thing that the tutorial asks the player to do.</summary>
public sealed class TutorialStep(TutorialStepConfig config, Tutorial tutorial)
{
    public TutorialStepConfig Config => config;

    public TutorialStepIndex Index => config.Index;

    public bool IsComplete => tutorial.IsStepComplete(config.Index);

    public override string ToString() => $"{config.StepClass} ({config.Index})";
}
