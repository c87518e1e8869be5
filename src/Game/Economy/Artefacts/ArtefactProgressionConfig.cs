using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Costs and effects of artefact levels. Index 0 is level 1. Beyond the end the last entry applies.</summary>
public sealed class ArtefactProgressionConfig
{
    [JsonPropertyName("upgradeCosts")] public IReadOnlyList<long> UpgradeSoulCosts { get; init; } = [];

    /// <summary>Multiplies the artefact's bonuses.</summary>
    [JsonPropertyName("powerFactor")] public IReadOnlyList<float> PowerFactor { get; init; } = [];

    /// <summary>In souls.</summary>
    [JsonPropertyName("sellPrice")] public IReadOnlyList<long> SellPrice { get; init; } = [];

    /// <summary>One price for each of a minion's artefact slots.</summary>
    [JsonPropertyName("slotCosts")] public IReadOnlyList<CurrencyData> SlotCosts { get; init; } = [];

    /// <summary>The highest level, counted from 1. The last two entries of <see cref="UpgradeSoulCosts"/> are never paid.</summary>
    public int MaxUpgradeLevel => UpgradeSoulCosts.Count - 1;

    public long GetUpgradeSoulCost(int index) => SafeGet(UpgradeSoulCosts, index, long.MaxValue);

    public float GetPowerFactor(int index) => SafeGet(PowerFactor, index, float.MaxValue);

    public long GetSellSoulPrice(int index) => SafeGet(SellPrice, index, 0);

    public CurrencyData GetSlotCost(int index) => SafeGet(SlotCosts, index, new CurrencyData(Currency.Soul, long.MaxValue));

    static T SafeGet<T>(IReadOnlyList<T> list, int index, T defaultValue) =>
        list.Count == 0 ? defaultValue : list[Math.Clamp(index, 0, list.Count - 1)];
}
