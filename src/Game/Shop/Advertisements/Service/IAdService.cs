namespace Brindlefog;

/// <summary>A source of advertisements. It may call back on other threads.</summary>
public interface IAdService
{
    void Initialize(Action completed);

    /// <summary>Applies to all later requests.</summary>
    void SetRequestConfiguration(AdRequestConfiguration configuration);

    void SetAppMuted(bool isMuted);

    /// <param name="volume">From 0 to 1.</param>
    void SetAppVolume(float volume);

    /// <param name="npa">"1" asks for advertisements that aren't personalised, "0" for personalised ones.</param>
    AdRequest BuildRequest(string npa) => new(npa);

    /// <param name="unitId">Id of the kind of advertisement. Null if none is configured.</param>
    /// <param name="loaded">Called with the advertisement, or with null and an error.</param>
    void Load(string? unitId, AdRequest request, Action<IRewardedAd?, string?> loaded);

    /// <summary>False if the advertisement has expired, for example.</summary>
    bool CanShow(IRewardedAd ad);

    /// <param name="earned">Called when it was watched to its end.</param>
    void Show(IRewardedAd ad, Action earned);
}

/// <summary>A loaded advertisement.</summary>
public interface IRewardedAd
{
    event Action? Opened;

    event Action? Closed;

    event Action<string>? FailedToShow;
}

public sealed record AdRequest(string Npa);

public sealed record AdRequestConfiguration(IReadOnlyList<string> TestDeviceIds, bool IsChildDirected, bool IsUnderAgeOfConsent);
