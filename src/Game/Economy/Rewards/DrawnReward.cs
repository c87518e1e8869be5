using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// A reward that is drawn from its seed whenever it is shown, the same each time, also after a restart. The player may be offered to
/// draw again.
/// </summary>
public abstract class DrawnReward
{
    [JsonPropertyName("seed")] public int Seed { get; protected set; }

    /// <summary>How often the player may draw again; -1 where that isn't offered.</summary>
    [JsonPropertyName("rerolls")] public int Rerolls { get; set; }

    public int StartRerolls => Rerolls < 0 ? 0 : RerollsAtFirst;

    protected abstract int RerollsAtFirst { get; }

    public virtual void UpdateSeed() => Seed = RandomSeed.Next();
}
