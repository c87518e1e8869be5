using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// What the player has done in the last second. It has the id of the request that will tell of it from the beginning: whoever
/// goes on from an older save tells the same again, and it counts once.
/// </summary>
public sealed class GuildWork(StatisticType statistic)
{
    [JsonPropertyName("id")] public string Id { get; private set; } = WebserviceUtil.NewRequestId();

    [JsonPropertyName("statistic")] public StatisticType Statistic { get; private set; } = statistic;

    [JsonPropertyName("amount")] public int Amount { get; private set; }

    public void Add(int amount) => Amount = (int)Math.Min((long)Amount + amount, int.MaxValue);
}
