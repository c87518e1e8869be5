namespace Brindlefog;

/// <summary>A boost that runs for a while after an advertisement, or for diamonds.</summary>
/// <param name="keyPrefix">Prefix of its localization keys.</param>
/// <param name="inactiveFactor">Its factor while it doesn't run.</param>
public sealed class AdBonus(
    string iconName, string keyPrefix, AdsConfig adsConfig, AdBonusConfig config, AdBonusData data, Func<DateTime> getNow, int inactiveFactor = 0) : ViewModel
{
    public string IconName => iconName;

    /// <summary>A localization key.</summary>
    public string Title { get; } = keyPrefix + "_title";

    /// <summary>A localization key with <see cref="BonusFactor"/> as its argument.</summary>
    public string LongDescription { get; } = keyPrefix + "_description";

    /// <inheritdoc cref="LongDescription"/>
    public string ShortDescription { get; } = keyPrefix + "_description_short";

    public TimeSpan RemainingDuration { get; private set => setProperty(ref field, value); }

    public bool IsActive { get; private set => setProperty(ref field, value); }

    /// <summary>Whether an advertisement is enough, without diamonds.</summary>
    public bool CanUseFreeAdToExtend { get; private set => setProperty(ref field, value); }

    /// <summary>In percent, except for faster fights: there it multiplies the speed.</summary>
    public float BonusFactor => config.BonusFactor;

    public float ActiveBonusFactor => IsActive ? BonusFactor : inactiveFactor;

    /// <summary>In seconds.</summary>
    public double LongExtendDuration => adsConfig.LongExtendDuration;

    /// <summary>In seconds.</summary>
    public double ShortExtendDuration => adsConfig.ShortExtendDuration;

    /// <summary>Call once per frame.</summary>
    public void Update()
    {
        var now = getNow();
        if (ExpirationTime.WasClockAhead(data.ExtensionDate, now))
        {
            data.ExpirationDate = ExpirationTime.Correct(data.ExpirationDate, data.ExtensionDate, now);
            data.ExtensionDate = now;
        }
        data.LastFreeAdDate = ClockCorrection.ClampStart(data.LastFreeAdDate, now);
        RemainingDuration = ClockCorrection.GetRemaining(data.ExpirationDate, now);
        IsActive = RemainingDuration > TimeSpan.Zero;
        CanUseFreeAdToExtend = (now - data.LastFreeAdDate).TotalMinutes > adsConfig.FreeAdRefreshTime;
    }

    /// <summary>The caller takes care of the price: an advertisement, diamonds, or nothing during ad-free time.</summary>
    /// <param name="withFreeAd">Starts the wait for the next free advertisement.</param>
    public void Extend(bool withFreeAd)
    {
        Extend(LongExtendDuration);
        if (withFreeAd)
            data.LastFreeAdDate = getNow();
        Update();
    }

    /// <summary>For the offer before a fight, which extends all boosts.</summary>
    public void ExtendALittleBit()
    {
        Extend(ShortExtendDuration);
        Update();
    }

    void Extend(double seconds)
    {
        Update();
        data.ExtensionDate = getNow();
        data.ExpirationDate = ExpirationTime.Extend(data.ExpirationDate, data.ExtensionDate, seconds);
    }
}
