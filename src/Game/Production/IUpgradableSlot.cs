namespace Brindlefog;

/// <summary>A place of work that takes minions with more and more shards.</summary>
public interface IUpgradableSlot
{
    /// <summary>So many shards a minion may have to fit in.</summary>
    int MaxCards { get; }

    /// <summary>How many more levels can be bought.</summary>
    int RemainingUpgrades { get; }

    CurrencyData GetUpgradeCost(int levels);

    /// <summary>Whoever calls this has been paid.</summary>
    void Upgrade(int levels);
}
