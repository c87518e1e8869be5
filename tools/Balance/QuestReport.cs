using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Which daily quests get done. One that nobody manages is a chore, and one that everybody does by the way is no quest.</summary>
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
        var players = Enumerable.Range(1, PlayerCount).Select(seed => new Player(config, seed, schedule: schedule)).ToList();
        players.AsParallel().ForAll(player => player.LiveUntil(() => player.Age >= days * PlaySchedule.Day));
        var lists = players.SelectMany(player => player.Lists).ToList();
        Write($"{lists.Average(list => list.Count(quest => quest.IsDone)):0.0} of {DailyQuests.QuestsPerDay} quests completed at the end of a session, {lists.Average(list => list.All(quest => quest.IsDone) ? 1 : 0):P0} of the lists completed");
        Write($"completed of each: {string.Join(", ", lists.SelectMany(list => list).GroupBy(quest => quest.Quest).OrderBy(group => group.Average(quest => quest.IsDone ? 1 : 0)).Select(group =>
            Text($"{group.Key} {group.Average(quest => quest.IsDone ? 1 : 0):P0} of {group.Count()}")))}");
        Write($"steps completed of each weekly quest: {string.Join(", ", players.SelectMany(player => player.Events).GroupBy(entry => entry.Key).Select(group =>
            Text($"{group.Key} {group.Average(entry => entry.Value):0.0}")))}");
    }

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(FormattableString line) => Console.WriteLine(Text(line));
}
