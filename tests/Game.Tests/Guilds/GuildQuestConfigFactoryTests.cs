/*
 * Pins down which tasks and rewards the quest generator draws for a given quest number. Each
 * number is drawn from the same JSON section with two reward types, and Draw turns the quest into
 * one line of text for comparison.
 */
using System.Text.Json;
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>
/// Quests 1 and 2 use the second generator entry although it is listed last, because its limit is
/// the closest. Quest 1001 is beyond both limits and also gets tasks from that entry. It allows two
/// tasks for three places, so one repeats. The number 4294967299 is 2^32 + 3 and must not be cut
/// down to 3. Task 99 does not exist in the pool of seven.
/// </summary>
public class GuildQuestConfigFactoryTests
{
    /// <summary>Has its own task pool, so that the shipped one can change.</summary>
    const string Section = """
        {
          "tasksPerQuest": 3, "xpPerQuest": 100,
          "questGeneratorConfigs": [
            {"maxQuestID": 1000, "allowedTasks": [0, 1, 2, 3, 4, 5, 6, 99], "allowedTaskRewards": [0, 1], "allowedQuestRewards": [1, 2]},
            {"maxQuestID": 2, "allowedTasks": [0, 1], "allowedTaskRewards": [0, 1, 2, 3], "allowedQuestRewards": []}
          ],
          "globalTaskPool": [
            {"trackedStatistic": "A", "requiredAmount": 1}, {"trackedStatistic": "B", "requiredAmount": 2}, {"trackedStatistic": "C", "requiredAmount": 3},
            {"trackedStatistic": "D", "requiredAmount": 4}, {"trackedStatistic": "E", "requiredAmount": 5}, {"trackedStatistic": "F", "requiredAmount": 6},
            {"trackedStatistic": "G", "requiredAmount": 7}
          ],
          "globalTaskRewardPool": ["gold", "souls", "spins", "portals"],
          "globalQuestRewardPool": ["never", "diamonds", "shards"]
        }
        """;

    /// <summary>If these results change, players who haven't updated yet get other tasks than the rest of their guild.</summary>
    [Theory]
    [InlineData(1, "2B:gold 1A:spins 2B:souls")]
    [InlineData(2, "1A:gold 2B:souls 1A:portals")]
    [InlineData(3, "4D:gold 1A:souls 3C:gold diamonds")]
    [InlineData(1000, "3C:souls 7G:gold 5E:souls shards")]
    [InlineData(1001, "1A:souls 2B:spins 1A:gold")]
    [InlineData(4294967299, "1A:souls 2B:gold 1A:spins")]
    public void A_quest_number_always_gives_the_same_quest(long number, string quest)
    {
        // The shared generator must not affect the quest.
        RandomGenerator.Shared.Seed((int)number + 7);
        Assert.Equal(quest, Draw(JsonSerializer.Default.Deserialize<GuildQuestConfigFactoryConfig<string>>(Section)!, number));
        // The same quest has to come out when the rewards stay unparsed JSON, so the draw must not
        // depend on the reward type.
        Assert.Equal(quest, Draw(System.Text.Json.JsonSerializer.Deserialize<GuildQuestConfigFactoryConfig<JsonElement>>(Section)!, number));
    }

    static string Draw<TReward>(GuildQuestConfigFactoryConfig<TReward> config, long number)
    {
        var quest = new GuildQuestConfigFactory<TReward>(config).GenerateQuestConfigForQuestID(number);
        Assert.Equal([0, 1, 2], quest.Tasks.Select(task => task.TaskID));
        // A quest without a reward of its own adds an empty text, and TrimEnd removes the space
        // before it.
        return string.Join(" ", quest.Tasks.Select(task => $"{task.RequiredAmount}{task.TrackedStatistic}:{task.Reward}").Append($"{quest.Reward}")).TrimEnd();
    }
}
