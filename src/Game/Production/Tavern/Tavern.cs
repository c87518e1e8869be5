namespace Brindlefog;

/// <summary>
/// The missions on the tavern's board. Each place keeps its difficulty. Missions that weren't started are replaced when the
/// period ends, or earlier for diamonds; claimed ones at once.
/// </summary>
public sealed class Tavern : ViewModel
{
    readonly TavernConfig config;
    readonly TavernData data;
    readonly Func<DateTime> getNow;
    readonly Raid mainRaid;
    readonly Avatars avatars;
    readonly Rewards rewards;
    readonly TavernMissionGenerator generator;
    readonly Action save;
    readonly PropertyBinding binding;

    /// <param name="getNow">The game's clock, in UTC.</param>
    /// <param name="save">Called after a reward was claimed.</param>
    public Tavern(
        TavernConfig config, TavernData data, Func<DateTime> getNow, Raid mainRaid, Avatars avatars, Rewards rewards, RandomGenerator random, Action save)
    {
        (this.config, this.data, this.getNow, this.mainRaid, this.avatars, this.rewards, this.save) = (config, data, getNow, mainRaid, avatars, rewards, save);
        generator = new(config, random);
        binding = new PropertyBinding()
            .Register(nameof(TavernMission.IsClaimed), change => OnClaimed(change.Sender<TavernMission>()!))
            .Register(nameof(TavernMission.IsFinished), () => HasFinishedMissions = FinishedMissions.Any());
        if (data.Missions.Count == 0)
            FillBoard();
        else
            ReplaceUnknownMissions();
        RecreateMissions();
        Update();
        HasFinishedMissions = FinishedMissions.Any();
    }

    /// <summary>Raised when a mission is claimed, before the reward is queued.</summary>
    public event Action<TavernMission>? OnMissionFinished;

    /// <summary>In the order of their places. All of them are created anew when one is replaced.</summary>
    public IReadOnlyList<TavernMission> Missions { get; private set => setProperty(ref field, value); } = [];

    /// <summary>The time until new missions come.</summary>
    public TimeSpan RemainingDuration { get; private set => setProperty(ref field, value); }

    /// <summary>There are missions that the player hasn't seen.</summary>
    public bool HasNewMissions
    {
        get => data.HasNewMissions;
        private set => setProperty(() => data.HasNewMissions, hasNew => data.HasNewMissions = hasNew, value);
    }

    /// <summary>A mission has finished since the player last looked.</summary>
    public bool HasFinishedMissions { get; private set => setProperty(ref field, value); }

    public IEnumerable<TavernMission> ActiveMissions => Missions.Where(mission => mission is { IsStarted: true, IsFinished: false });

    public IEnumerable<TavernMission> FinishedMissions => Missions.Where(mission => mission.IsFinished);

    public TimeSpan Interval => TimeSpan.FromSeconds(config.Interval);

    /// <summary>In diamonds.</summary>
    public int MissionRerollCosts => config.RerollCosts;

    /// <summary>False if all missions were started, because none would be replaced. Check this before the player pays.</summary>
    public bool CanReroll => Missions.Any(mission => !mission.IsStarted);

    /// <param name="keepsMissions">Whether new missions have to wait, even if the period is over.</param>
    public void Update(bool keepsMissions = false)
    {
        // This runs in every frame, and foreach would allocate an enumerator.
        var missions = Missions;
        for (var i = 0; i < missions.Count; i++)
            missions[i].Update();
        if (Interval <= TimeSpan.Zero)
            return;
        // The clock was ahead when this period began.
        if (data.StartDate > getNow())
            StartPeriod();
        RemainingDuration = ClockCorrection.GetRemaining(data.StartDate + Interval, getNow());
        if (RemainingDuration <= TimeSpan.Zero && !keepsMissions)
            Refresh();
    }

    /// <summary>Replaces all missions that weren't started. The caller charges the price if the period isn't over yet.</summary>
    public void Refresh()
    {
        StartPeriod();
        var unstarted = data.Missions.Where(mission => !mission.IsStarted).ToList();
        foreach (var mission in unstarted)
            Replace(mission);
        HasNewMissions = unstarted.Count > 0;
        RecreateMissions();
    }

    public void MarkAsViewed()
    {
        HasNewMissions = false;
        HasFinishedMissions = false;
    }

    /// <summary>For the tutorial. The new mission needs one minion of the same faction as the first of these, or no minion if there are none.</summary>
    public void ReplaceMissionByFulfillable(int index, IEnumerable<IAvatar> availableAvatars)
    {
        var mission = Missions[index];
        MissionRequirement[] requirements = [.. availableAvatars.Take(1).Select(minion => new MissionRequirement(AvatarType.None, minion.Faction))];
        if (generator.FindTemplate(mission.ConfigId) is not { } template || generator.Generate(mission.Slot, template, requirements) is not { } replacement)
            return;
        mission.Release();
        Replace(mission.Slot, replacement);
        HasNewMissions = true;
        RecreateMissions();
    }

    protected override void onDispose() => DisposeMissions();

    void FillBoard()
    {
        StartPeriod();
        var difficulties = config.Difficulties.SelectMany(entry => Enumerable.Repeat(entry.Difficulty, entry.Available));
        data.Missions.AddRange(difficulties
            .Select((difficulty, slot) => generator.Generate(slot, difficulty, mainRaid.CurrentStageIndex))
            .OfType<TavernMissionData>());
        HasNewMissions = true;
    }

    /// <summary>Replaces missions whose template is no longer configured, unless they were started.</summary>
    void ReplaceUnknownMissions()
    {
        foreach (var unknown in data.Missions.Where(mission => !mission.IsStarted && generator.FindTemplate(mission.ConfigId) is null).ToList())
            Replace(unknown);
    }

    /// <summary>Starts the period that contains the present time. Periods are counted from midnight in UTC.</summary>
    void StartPeriod()
    {
        var now = getNow();
        data.StartDate = Interval > TimeSpan.Zero ? now.Date + Math.Floor((now - now.Date) / Interval) * Interval : now.Date;
        RemainingDuration = ClockCorrection.GetRemaining(data.StartDate + Interval, now);
    }

    void Replace(TavernMissionData mission)
    {
        if (generator.FindDifficulty(mission) is { } difficulty && generator.Generate(mission.Slot, difficulty.Difficulty, mainRaid.CurrentStageIndex) is { } next)
            Replace(mission.Slot, next);
    }

    void Replace(int slot, TavernMissionData next)
    {
        data.Missions.RemoveAll(mission => mission.Slot == slot);
        data.Missions.Add(next);
    }

    void OnClaimed(TavernMission mission)
    {
        if (OnMissionFinished is { } handlers)
            SafeInvoker.Run(handlers, mission, nameof(OnMissionFinished));
        var bundle = new CurrencyData();
        foreach (var reward in mission.Rewards)
            bundle.Increment(reward.Currency, reward.TotalAmount);
        rewards.Enqueue(bundle);
        mission.CancelAssignments();
        if (generator.Generate(mission.Slot, mission.Difficulty, mainRaid.CurrentStageIndex) is { } next)
            Replace(mission.Slot, next);
        else
            data.Missions.RemoveAll(record => record.Slot == mission.Slot);
        HasNewMissions = true;
        RecreateMissions();
        save();
    }

    void RecreateMissions()
    {
        DisposeMissions();
        Missions =
        [
            .. from record in data.Missions
               orderby record.Slot
               let difficulty = generator.FindDifficulty(record)
               where difficulty is not null
               select new TavernMission(difficulty, record, getNow, avatars),
        ];
        foreach (var mission in Missions)
            binding.Bind(mission);
    }

    void DisposeMissions()
    {
        foreach (var mission in Missions)
        {
            binding.Free(mission);
            mission.Dispose();
        }
    }
}
