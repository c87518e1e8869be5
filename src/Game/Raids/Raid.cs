namespace Brindlefog;

/// <summary>The stages of a raid and the player's progress, which is stored in the save.</summary>
public sealed class Raid : Model
{
    readonly RaidConfig config;
    readonly RaidData data;
    readonly List<RaidStage> stages;
    bool isFinished;

    public Raid(GeneralRaidsConfig generalConfig, RaidConfig config, RaidData data, SquadGenerator squadGenerator, bool isEventRaid)
    {
        this.config = config;
        this.data = data;
        IsEventRaid = isEventRaid;
        stages = [.. config.Stages.Select((stage, index) => new RaidStage(
            stage,
            data.Seed,
            squadGenerator,
            isEventRaid ? null : generalConfig.AdditionalTutorialRewards.FirstOrDefault(reward => reward.RaidLevel == stage.Level),
            isEnabled: () => index == data.Stage,
            complete: () => CompleteStage(index)))];
        DataStageIndex = data.Stage;
        isFinished = data.Stage == StageCount;
    }

    /// <summary>Raised with the number of stages that were skipped without a fight.</summary>
    public event Action<int>? OnSkip;

    public string Id => data.Id;

    public int ConfigId => config.Id;

    /// <summary>A localization key.</summary>
    public string Name => config.Name;

    public bool IsEventRaid { get; }

    public IReadOnlyList<RaidStage> Stages => stages;

    public int StageCount => stages.Count;

    public RaidStage CurrentStage => stages[CurrentStageIndex];

    /// <summary>True once the last stage is won.</summary>
    public bool IsFinished
    {
        get => isFinished;
        private set => setProperty(ref isFinished, value);
    }

    /// <summary>The next stage to fight, from 0; equal to <see cref="StageCount"/> once all are won.</summary>
    public int DataStageIndex
    {
        get => data.Stage;
        private set
        {
            data.Stage = Math.Clamp(value, 0, StageCount);
            MaxStageIndex = Math.Max(MaxStageIndex, data.Stage);
            CurrentStageIndex = Math.Max(0, Math.Min(data.Stage, StageCount - 1));
        }
    }

    /// <summary>The stage to display. Stays at the last one once all are won.</summary>
    public int CurrentStageIndex { get; private set => setProperty(ref field, value); }

    /// <summary>The furthest stage ever reached, from 0. This is also the number of stages that the player has won.</summary>
    public int MaxStageIndex
    {
        get => Math.Clamp(data.MaxStage, 0, StageCount);
        private set => setProperty(() => MaxStageIndex, index => data.MaxStage = index, Math.Min(value, StageCount));
    }

    public float CurrentProgress => IsFinished ? 1 : (float)data.Stage / StageCount;

    public float MaxProgress => IsFinished ? 1 : (float)MaxStageIndex / StageCount;

    /// <summary>Portals skip stages up to the furthest one reached. A finished raid has none left to skip.</summary>
    public bool CanPortal => !IsFinished && data.Stage < MaxStageIndex;

    public int TotalFightsInThisSession { get; set => setProperty(ref field, value); }

    public int TotalMinionKillsInThisSession { get; set => setProperty(ref field, value); }

    public int TotalTrapsUsedInThisSession { get; set => setProperty(ref field, value); }

    /// <summary>
    /// Called after a victory. If the raid was reset or skipped during the fight, the victory only counts for
    /// <see cref="MaxStageIndex"/>.
    /// </summary>
    public void CompleteStage(int stageIndex)
    {
        if (stageIndex != data.Stage)
        {
            MaxStageIndex = Math.Max(MaxStageIndex, stageIndex + 1);
            return;
        }
        IsFinished = stageIndex >= StageCount - 1;
        DataStageIndex = stageIndex + 1;
    }

    /// <summary>Skips stages, at most to the furthest one ever reached. Returns the number of skipped stages.</summary>
    public int Portal(int amount)
    {
        if (!CanPortal || amount < 1)
            return 0;
        var previousStage = data.Stage;
        IsFinished = previousStage + amount >= StageCount && MaxStageIndex == StageCount;
        DataStageIndex = Math.Min(previousStage + amount, MaxStageIndex);
        OnSkip?.Invoke(data.Stage - previousStage);
        // Lets statistics count the use of a portal.
        onPropertyChanged(nameof(Portal));
        return data.Stage - previousStage;
    }

    /// <summary>For development only.</summary>
    public void SkipTo(int stageIndex)
    {
        var previousStage = data.Stage;
        IsFinished = stageIndex >= StageCount;
        DataStageIndex = stageIndex;
        OnSkip?.Invoke(data.Stage - previousStage);
    }

    /// <summary>Restarts from the first stage. <see cref="MaxStageIndex"/> stays.</summary>
    public void Reset()
    {
        DataStageIndex = 0;
        IsFinished = false;
    }
}
