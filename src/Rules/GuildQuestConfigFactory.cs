namespace Brindlefog.Guilds;

/// <summary>
/// Generates quests. They are never sent: games and server generate the same quest from its number, so the order of the random
/// draws must never change.
/// </summary>
public sealed class GuildQuestConfigFactory<TReward>(GuildQuestConfigFactoryConfig<TReward> config)
{
    public GuildQuestConfig<TReward> GenerateQuestConfigForQuestID(long questID)
    {
        var random = new RandomGenerator(unchecked((int)questID));
        var generator = config.QuestGeneratorConfigs.OrderBy(entry => entry.MaxQuestID).FirstOrDefault(entry => entry.MaxQuestID >= questID)
            ?? config.QuestGeneratorConfigs.Last();
        var tasks = SelectPreferablyDistinctRandomElements(FilterPool(config.GlobalTaskPool, generator.AllowedTasks), config.TasksPerQuest, random);
        var rewards = SelectPreferablyDistinctRandomElements(FilterPool(config.GlobalRewardPool, generator.AllowedTaskRewards), config.TasksPerQuest, random);
        var reward = SelectPreferablyDistinctRandomElements(FilterPool(config.GlobalQuestRewardPool, generator.AllowedQuestRewards), amount: 1, random)
            .FirstOrDefault();

        var tasksWithRewards = tasks.Zip(rewards).Select((pair, index) => new GuildQuestTaskConfig<TReward>(index, pair.First, pair.Second));
        return new(config.XpPerQuest, reward, [.. tasksWithRewards]);
    }

    /// <summary>Skips indices outside the pool. An index that is listed twice is twice as likely.</summary>
    static List<T> FilterPool<T>(List<T> pool, List<int> allowed) =>
        [.. allowed.Where(index => index >= 0 && index < pool.Count).Select(index => pool[index])];

    /// <summary>Repeats the elements in the same order if there are too few. An empty source gives an empty list.</summary>
    static List<T> SelectPreferablyDistinctRandomElements<T>(List<T> source, int amount, RandomGenerator random)
    {
        var shuffled = source.Select(element => (Element: element, Draw: random.Value())).ToList().OrderBy(entry => entry.Draw).ToList();
        return shuffled.Count == 0 ? [] : [.. Enumerable.Range(0, Math.Max(0, amount)).Select(index => shuffled[index % shuffled.Count].Element)];
    }
}
