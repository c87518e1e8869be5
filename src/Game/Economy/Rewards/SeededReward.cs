using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// A reward that is generated from its seed whenever it is shown: always the same, even after a restart. The player may be
/// able to reroll it.
/// </summary>
public abstract class SeededReward
{
    [JsonPropertyName("seed")] public int Seed { get; protected set; }

    /// <summary>How many rerolls remain; -1 if the reward never had any.</summary>
    [JsonPropertyName("rerolls")] public int Rerolls { get; set; }

    /// <summary>How many rerolls this reward had at first.</summary>
    public int StartRerolls => Rerolls < 0 ? 0 : InitialRerolls;

    /// <summary>How many rerolls a reward of this kind has at first, if it has any.</summary>
    protected abstract int InitialRerolls { get; }

    public virtual void UpdateSeed() => Seed = RandomSeed.Next();
}
