using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardCurrencyConfig(Currency currency, int amount, int bonusAmount = 0, int weight = 0) : IWeightable
{
    [JsonPropertyName("currency")] public Currency Currency { get; } = currency;

    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    /// <summary>Given in addition to the amount.</summary>
    [JsonPropertyName("bonusAmount")] public int BonusAmount { get; } = bonusAmount;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;

    public long TotalAmount => (long)Amount + BonusAmount;

    /// <summary>The bonus in percent of the amount. The shop shows it as "+20%".</summary>
    public int Discount => Amount == 0 ? 0 : (int)MathF.Round((float)BonusAmount / Amount * 100);

    public override string ToString() => $"{TotalAmount}x{Currency}";
}
