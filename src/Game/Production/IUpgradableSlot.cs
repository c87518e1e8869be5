namespace Brindlefog;

/// <summary>A slot for a working minion. With each upgrade it accepts one more shard.</summary>
public interface IUpgradableSlot
{
    /// <summary>The most shards that a minion may have here.</summary>
    int MaxCards { get; }

    int RemainingUpgrades { get; }

    CurrencyData GetUpgradeCost(int levels);

    /// <summary>Call this after the price was paid.</summary>
    void Upgrade(int levels);
}
