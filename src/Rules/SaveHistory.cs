using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// How often a game was played and saved on each computer. A copy that has all saves of another one goes on from it; where each
/// has some that the other lacks, somebody has played on both.
/// </summary>
public sealed class SaveHistory
{
    /// <summary>When the last of them was made. The record around it says the same, unless an older program has saved that since.</summary>
    [JsonPropertyName("timestamp")]
    public DateTime Timestamp { get; set; }

    /// <summary>By the name of the computer.</summary>
    [JsonPropertyName("saves")]
    public Dictionary<string, int> Saves { get; set; } = [];

    public bool GoesOnFrom(SaveHistory other) => other.Saves.All(save => Saves.GetValueOrDefault(save.Key) >= save.Value);

    public void Count(string computer, DateTime timestamp)
    {
        Saves[computer] = Saves.GetValueOrDefault(computer) + 1;
        Timestamp = timestamp;
    }

    /// <summary>From now on this copy goes on from the other one too.</summary>
    /// <returns>Whether it didn't before.</returns>
    public bool Add(SaveHistory other)
    {
        if (GoesOnFrom(other))
            return false;
        foreach (var (computer, times) in other.Saves)
            Saves[computer] = Math.Max(times, Saves.GetValueOrDefault(computer));
        return true;
    }
}
