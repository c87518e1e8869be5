using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// A reward that is generated from its seed whenever it is shown: always the same, even after a restart. The player may be
/// able to reroll it.
/// </summary>
public abstract class SeededReward
{
    protected const int NoRerolls = -1;

    [JsonPropertyName("seed")] public int Seed { get; protected set; }

    /// <summary>How many rerolls remain; <see cref="NoRerolls"/> if the reward never had any.</summary>
    [JsonPropertyName("rerolls")] public int Rerolls { get; set; }

    /// <summary>How many rerolls this reward had at first.</summary>
    public int StartRerolls => Rerolls < 0 ? 0 : MaxRerolls;

    /// <summary>How many rerolls a reward of this kind can have.</summary>
    protected abstract int MaxRerolls { get; }

    public virtual void UpdateSeed() => Seed = RandomSeed.Next();
}
