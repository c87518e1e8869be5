namespace Brindlefog.Economy;

/// <summary>Advertisements as the rewards need them.</summary>
public interface IRewardAds
{
    /// <summary>The gold that the running advertisement bonus adds, in percent; nothing while none runs.</summary>
    float? ActiveRewardBonus { get; }

    /// <summary>Adds time without advertisements; less than 0 seconds is for ever.</summary>
    void ExtendAdsFreeExpirationDate(double seconds);
}
