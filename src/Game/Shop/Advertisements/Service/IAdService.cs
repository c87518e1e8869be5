namespace Brindlefog;

/// <summary>Where advertisements come from. It may call back on threads of its own.</summary>
public interface IAdService
{
    void Initialize(Action completed);

    /// <summary>Holds for all later requests.</summary>
    void SetRequestConfiguration(AdRequestConfiguration configuration);

    void SetAppMuted(bool isMuted);

    /// <param name="volume">0 to 1.</param>
    void SetAppVolume(float volume);

    /// <param name="npa">"0" for personalised advertisements, "1" for others.</param>
    AdRequest BuildRequest(string npa) => new(npa);

    /// <param name="unitId">Which kind of advertisement.</param>
    /// <param name="request">What it has to respect.</param>
    /// <param name="loaded">Gets the advertisement, or none and what went wrong.</param>
    void Load(string? unitId, AdRequest request, Action<IRewardedAd?, string?> loaded);

    /// <summary>An advertisement may have waited for too long.</summary>
    bool CanShow(IRewardedAd ad);

    /// <param name="ad">A loaded one.</param>
    /// <param name="earned">It was watched to its end.</param>
    void Show(IRewardedAd ad, Action earned);
}

/// <summary>One that is loaded.</summary>
public interface IRewardedAd
{
    event Action? Opened;

    event Action? Closed;

    event Action<string>? FailedToShow;
}

public sealed record AdRequest(string Npa);

public sealed record AdRequestConfiguration(IReadOnlyList<string> TestDeviceIds, bool IsChildDirected, bool IsUnderAgeOfConsent);
