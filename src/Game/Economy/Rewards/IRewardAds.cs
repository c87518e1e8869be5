namespace Brindlefog;

/// <summary>Advertisements as the rewards need them.</summary>
public interface IRewardAds
{
    /// <summary>More gold for a while.</summary>
    IAdBonus RewardBonus { get; }

    bool IsAdsFreeForever { get; }

    /// <summary>Adds time without advertisements; less than 0 seconds is for ever.</summary>
    void ExtendAdsFreeExpirationDate(double seconds);
}
