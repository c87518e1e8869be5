/*
 * Stores a quest's progress sparsely: a task gets an entry only with its first contribution, and
 * GuildQuest reads a missing entry as a score of 0.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>The members' contributions to a quest.</summary>
public sealed class GuildQuestData(long questID)
{
    [JsonPropertyName("questID")] public long QuestID { get; } = questID;

    [JsonPropertyName("tasks")] public List<GuildQuestTaskData> TaskData { get; } = [];

    public void IncrementTrackedScore(string userId, int taskId, int amount)
    {
        var task = TaskData.Find(task => task.TaskID == taskId);
        if (task is null)
            TaskData.Add(task = new(taskId));
        task.IncrementTrackedScore(userId, amount);
    }
}
