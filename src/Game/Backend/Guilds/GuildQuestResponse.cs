/*
 * Carries one guild's quest state from JSON and turns it into the game's own quest object. The
 * quest starts from its id alone, and the listed contributions are then replayed onto it.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A guild's progress in a quest. Every client generates the quest itself from its id.</summary>
public sealed class GuildQuestResponse : BaseResponse
{
    [JsonPropertyName("guildQuestID")] public long GuildQuestID { get; private set; }

    [JsonPropertyName("createdAt")] public DateTime CreatedAt { get; private set; }

    [JsonPropertyName("isCompleted")] public bool IsCompleted { get; private set; }

    [JsonPropertyName("taskContributions")] public List<TaskContributions> Contributions { get; private set; } = [];

    /// <summary>
    /// Each call builds a new object. Only the id and the contributions go into it, so callers that
    /// need CreatedAt or IsCompleted must read them from the response.
    /// </summary>
    public GuildQuestData ConvertToQuestDataObject()
    {
        var data = new GuildQuestData(GuildQuestID);
        foreach (var contribution in Contributions)
            data.IncrementTrackedScore(contribution.UserID, contribution.TaskID, contribution.Contribution);
        return data;
    }

    public sealed class TaskContributions
    {
        [JsonPropertyName("taskID")] public int TaskID { get; private set; }

        [JsonPropertyName("userID")] public string UserID { get; private set; } = "";

        [JsonPropertyName("contribution")] public int Contribution { get; private set; }
    }
}
