using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Counts the saves of a game on each computer, as a version vector. A copy that has all saves of another one continues it. If each
/// has saves that the other lacks, the game was played on both computers.
/// </summary>
public sealed class SaveHistory
{
    /// <summary>
    /// The time of the last save. The save that contains this history has the same time, unless an older version of
    /// the game has written it.
    /// </summary>
    [JsonPropertyName("timestamp")]
    public DateTime Timestamp { get; set; }

    /// <summary>Keyed by an id of the computer.</summary>
    [JsonPropertyName("saves")]
    public Dictionary<string, int> Saves { get; set; } = [];

    public bool Includes(SaveHistory other) => other.Saves.All(save => Saves.GetValueOrDefault(save.Key) >= save.Value);

    public void AddSave(string computer, DateTime timestamp)
    {
        Saves[computer] = Saves.GetValueOrDefault(computer) + 1;
        Timestamp = timestamp;
    }

    /// <summary>Merges another history, so that this copy also continues the other one.</summary>
    /// <returns>False if it already did.</returns>
    public bool Merge(SaveHistory other)
    {
        if (Includes(other))
            return false;
        foreach (var (computer, count) in other.Saves)
            Saves[computer] = Math.Max(count, Saves.GetValueOrDefault(computer));
        return true;
    }
}
