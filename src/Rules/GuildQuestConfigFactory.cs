namespace Brindlefog.Guilds;

/// <summary>
/// Draws quests. Nobody sends them: each game and the server draw the same one from its number, so the order of the draws is
/// for ever.
/// </summary>
public sealed class GuildQuestConfigFactory<TReward>(GuildQuestConfigFactoryConfig<TReward> config)
{
    public GuildQuestConfig<TReward> GenerateQuestConfigForQuestID(long questID)
    {
        var random = new RandomGenerator(unchecked((int)questID));
        var allowed = config.QuestGeneratorConfigs.OrderBy(entry => entry.MaxQuestID).FirstOrDefault(entry => entry.MaxQuestID >= questID)
            ?? config.QuestGeneratorConfigs.Last();
        var tasks = SelectPreferablyDistinctRandomElements(FilterPool(config.GlobalTaskPool, allowed.AllowedTasks), config.TasksPerQuest, random);
        var rewards = SelectPreferablyDistinctRandomElements(FilterPool(config.GlobalRewardPool, allowed.AllowedTaskRewards), config.TasksPerQuest, random);
        var reward = FilterPool(config.GlobalQuestRewardPool, allowed.AllowedQuestRewards)
            .Select(candidate => (Candidate: candidate, Draw: random.Value()))
            .ToList()
            .OrderBy(entry => entry.Draw)
            .FirstOrDefault().Candidate;

        var quest = tasks.Zip(rewards).Take(config.TasksPerQuest).Select((pair, index) => new GuildQuestTaskConfig<TReward>(index, pair.First, pair.Second));
        return new(config.XpPerQuest, reward, [.. quest]);
    }

    /// <summary>Places beyond the pool are skipped; one that is named twice is drawn twice as often.</summary>
    static List<T> FilterPool<T>(List<T> pool, List<int> allowed) =>
        [.. allowed.Where(index => index >= 0 && index < pool.Count).Select(index => pool[index])];

    /// <summary>Where there are too few, they come again in the same order. None come of none.</summary>
    static List<T> SelectPreferablyDistinctRandomElements<T>(List<T> source, int amount, RandomGenerator random)
    {
        var shuffled = source.Select(element => (Element: element, Draw: random.Value())).ToList().OrderBy(entry => entry.Draw).ToList();
        return shuffled.Count == 0 ? [] : [.. Enumerable.Range(0, Math.Max(0, amount)).Select(index => shuffled[index % shuffled.Count].Element)];
    }
}
