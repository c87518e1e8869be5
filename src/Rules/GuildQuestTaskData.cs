/*
 * Keeps one running sum per player for a task and derives the total from these sums on each read.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

public sealed class GuildQuestTaskData(int taskID)
{
    [JsonPropertyName("taskID")] public int TaskID { get; } = taskID;

    [JsonPropertyName("contributions")] public List<PlayerContribution> PlayerContributions { get; } = [];

    /// <summary>At most <see cref="int.MaxValue"/>.</summary>
    public int TotalScore => (int)Math.Min(PlayerContributions.Sum(contribution => (long)contribution.ScoreContribution), int.MaxValue);

    public void IncrementTrackedScore(string userId, int amount)
    {
        var contribution = PlayerContributions.Find(contribution => contribution.UserID == userId);
        if (contribution is null)
            PlayerContributions.Add(contribution = new(userId));
        // Adds as long and caps before the cast: 2,147,483,000 + 1,000 gives 2,147,483,647 instead
        // of wrapping to a negative score. TotalScore needs its own cap, because several players
        // together can exceed the range.
        contribution.ScoreContribution = (int)Math.Min((long)contribution.ScoreContribution + amount, int.MaxValue);
    }

    public sealed class PlayerContribution(string userID)
    {
        [JsonPropertyName("userID")] public string UserID { get; } = userID;

        [JsonPropertyName("contribution")] public int ScoreContribution { get; set; }
    }
}
