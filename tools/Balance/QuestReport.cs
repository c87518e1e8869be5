/*
 * Simulates a group of players for each of two schedules and prints how many of their daily and
 * weekly quests they complete. The daily lists of all players in a group are pooled before
 * averaging. The players have no rivals, so they live without rankings and arena.
 */
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Shows how often players complete each quest. A quest that hardly anybody completes is frustrating, and one that everybody completes
/// without trying isn't interesting.
/// </summary>
sealed class QuestReport(ConfigData config)
{
    const int PlayerCount = 8;

    public void Print(int days)
    {
        Print(days, PlaySchedule.Brief);
        Print(days, PlaySchedule.Daily);
    }

    void Print(int days, PlaySchedule schedule)
    {
        Console.WriteLine($"== {schedule.Name} ==");
        // The seeds 1 to 8 are the same for both schedules and in every run, so changes to the
        // quests can be compared.
        var players = Enumerable.Range(1, PlayerCount).Select(seed => new Player(config, seed, schedule: schedule)).ToList();
        players.AsParallel().ForAll(player => player.LiveUntil(() => player.Age >= days * PlaySchedule.Day));
        var lists = players.SelectMany(player => player.DailyQuestLists).ToList();
        var completedQuests = lists.Average(list => list.Count(quest => quest.IsDone));
        // A list counts as 1 only if all its quests are done, so the average is the share of
        // complete lists: 1 of 4 gives 25 percent. All is also true for an empty list.
        var completedLists = lists.Average(list => list.All(quest => quest.IsDone) ? 1 : 0);
        Console.WriteLine(
            Format($"{completedQuests:0.0} of {DailyQuests.QuestsPerDay} quests completed at the end of a session, ")
            + Format($"{completedLists:P0} of the lists completed"));

        // Sorted with the least completed quest first. The count tells how often the quest was on
        // a list, which shows how much its percentage can be relied on.
        var quests = lists.SelectMany(list => list).GroupBy(quest => quest.Quest)
            .Select(group => (Name: group.Key, Completed: group.Average(quest => quest.IsDone ? 1 : 0), Count: group.Count()))
            .OrderBy(quest => quest.Completed).Select(quest => Format($"{quest.Name} {quest.Completed:P0} of {quest.Count}"));
        Console.WriteLine($"completed of each: {string.Join(", ", quests)}");

        // The average covers only recorded entries, so a player without an entry for a quest
        // doesn't lower it.
        var weeklyQuests = players.SelectMany(player => player.WeeklyQuestSteps).GroupBy(entry => entry.Key)
            .Select(group => Format($"{group.Key} {group.Average(entry => entry.Value):0.0}"));
        Console.WriteLine($"steps completed of each weekly quest: {string.Join(", ", weeklyQuests)}");
    }

    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
