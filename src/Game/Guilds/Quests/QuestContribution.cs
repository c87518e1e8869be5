using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Progress that is sent in one request. The request's id is fixed from the start, so that it counts once even if an older save
/// sends it again.
/// </summary>
public sealed class QuestContribution(StatisticType statistic)
{
    [JsonPropertyName("id")] public string Id { get; private set; } = WebserviceUtil.NewRequestId();

    [JsonPropertyName("statistic")] public StatisticType Statistic { get; private set; } = statistic;

    [JsonPropertyName("amount")] public int Amount { get; private set; }

    public void Add(int amount) => Amount = (int)Math.Min((long)Amount + amount, int.MaxValue);
}
