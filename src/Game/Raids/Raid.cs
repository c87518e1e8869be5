namespace Brindlefog;

/// <summary>A road of stages and how far the player has come on it. The progress is kept in the saved record.</summary>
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
            () => index == data.Stage,
            () => CompleteStage(index)))];
        DataStageIndex = data.Stage;
        isFinished = data.Stage == StageCount;
    }

    /// <summary>The raid moved by so many stages without a fight.</summary>
    public event Action<int>? OnSkip;

    public string Id => data.Id;

    public int ConfigId => config.Id;

    public string Name => config.Name;

    public bool IsEventRaid { get; }

    public IReadOnlyList<RaidStage> Stages => stages;

    public int StageCount => stages.Count;

    public RaidStage CurrentStage => stages[CurrentStageIndex];

    /// <summary>The last stage has been won.</summary>
    public bool IsFinished
    {
        get => isFinished;
        private set => setProperty(ref isFinished, value);
    }

    /// <summary>The stage to fight next; the number of stages when there is none left.</summary>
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

    /// <summary>The stage on show: the last one stays when all are won.</summary>
    public int CurrentStageIndex { get; private set => setProperty(ref field, value); }

    public int MaxStageIndex
    {
        get => Math.Clamp(data.MaxStage, 0, StageCount);
        private set => setProperty(
            () => MaxStageIndex, index => data.MaxStage = index, Math.Min(value, StageCount));
    }

    public float CurrentProgress => IsFinished ? 1 : (float)data.Stage / StageCount;

    public float MaxProgress => IsFinished ? 1 : (float)MaxStageIndex / StageCount;

    /// <summary>Whether portals lead anywhere. A finished raid has no stage left to jump over.</summary>
    public bool CanPortal => !IsFinished && data.Stage < MaxStageIndex;

    public int TotalFightsInThisSession { get; set => setProperty(ref field, value); }

    public int TotalMinionKillsInThisSession { get; set => setProperty(ref field, value); }

    public int TotalTrapsUsedInThisSession { get; set => setProperty(ref field, value); }

    /// <summary>A stage was won. If the raid has moved meanwhile, the win counts for how far the player ever came.</summary>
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

    /// <summary>Jumps over stages, at most to the furthest one that was ever reached. Answers how many.</summary>
    public int Portal(int amount)
    {
        if (!CanPortal || amount < 1)
            return 0;
        var before = data.Stage;
        IsFinished = before + amount >= StageCount && MaxStageIndex == StageCount;
        DataStageIndex = Math.Min(before + amount, MaxStageIndex);
        OnSkip?.Invoke(data.Stage - before);
        onPropertyChanged("Portal");
        return data.Stage - before;
    }

    /// <summary>For developers.</summary>
    public void SkipTo(int level)
    {
        var before = data.Stage;
        DataStageIndex = level;
        OnSkip?.Invoke(data.Stage - before);
    }

    /// <summary>Back to the first stage. How far the player ever came stays.</summary>
    public void Reset()
    {
        DataStageIndex = 0;
        IsFinished = false;
    }
}
