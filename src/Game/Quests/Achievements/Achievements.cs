namespace Brindlefog;

/// <summary>All achievements and their rewards.</summary>
public sealed class Achievements : ViewModel
{
    readonly Rewards rewards;
    readonly ILookup<string, Achievement> chains;

    /// <param name="buyPass">Opens a package in the shop.</param>
    public Achievements(AchievementsConfig config, AchievementsData data, Rewards rewards, Action<string> buyPass)
    {
        this.rewards = rewards;
        var records = data.Achievements.DistinctBy(record => record.UniqueId).ToDictionary(record => record.UniqueId);
        foreach (var step in config.Achievements.Where(step => !records.ContainsKey(step.UniqueId)))
            data.Achievements.Add(records[step.UniqueId] = new() { Id = step.Id, Step = step.Step });
        All = [.. config.Achievements.Select(step => new Achievement(step, records[step.UniqueId], data, buyPass))];
        chains = All.ToLookup(achievement => achievement.Id);
        foreach (var achievement in All)
        {
            achievement.OnStateChanged += UpdateClaimable;
            achievement.OnClaimed += EnqueueReward;
        }
        UpdateClaimable();
    }

    public IReadOnlyList<Achievement> All { get; }

    /// <summary>
    /// The current step of each chain: unfinished ones first, by progress. Only claiming a step raises a change, although the
    /// order can change with every hit in a fight.
    /// </summary>
    public IReadOnlyList<Achievement> Active =>
    [
        .. chains.Select(chain => chain.Where(step => !step.IsClaimed).MinBy(step => step.Step) ?? chain.MaxBy(step => step.Step)!)
            .OrderBy(step => step.IsFinished)
            .ThenByDescending(step => step.Progress),
    ];

    /// <summary>Whether there is a reward to claim that the player hasn't seen yet.</summary>
    public bool HasNewClaimableAchievement { get; private set => setProperty(ref field, value); }

    public int TotalCount => All.Count;

    public int CompletedCount => All.Count(achievement => achievement.IsFinished);

    public Achievement? this[string id, int step] => chains[id].FirstOrDefault(achievement => achievement.Step == step);

    /// <summary>All steps of a chain count at the same time.</summary>
    public void Increase(string id, int amount) => ForAll(chains[id], step => step.Increase(amount));

    public void Set(string id, int amount) => ForAll(chains[id], step => step.Set(amount));

    public void Reset(string id) => ForAll(chains[id], step => step.Reset());

    public void Reset() => ForAll(All, step => step.Reset());

    public void Claim(string id) => ForAll(chains[id], step => step.TryClaim());

    static void ForAll(IEnumerable<Achievement> steps, Action<Achievement> change)
    {
        foreach (var step in steps)
            change(step);
    }

    void EnqueueReward(Achievement achievement)
    {
        rewards.Enqueue(achievement.Rewards);
        onPropertyChanged(nameof(Active));
    }

    void UpdateClaimable() =>
        HasNewClaimableAchievement = All.Any(achievement => achievement is { IsComplete: true, IsClaimed: false, IsSeen: false });
}
