/*
 * Acts as the service and as the one advertisement that it hands out. Load drops the old
 * subscribers and passes on the object itself or an error; the receiver then subscribes and calls
 * Show, which raises the events that the switches call for. Callbacks run on another thread but
 * have finished when the call returns.
 */
namespace Brindlefog.Tests;

/// <summary>Advertisements that do what a test sets, and report it on another thread.</summary>
sealed class FakeAdService : IAdService, IRewardedAd
{
    public event Action? Opened;

    public event Action? Closed;

    public event Action<string>? FailedToShow;

    public bool Loads { get; set; } = true;

    /// <summary>Whether a loaded advertisement can still be shown.</summary>
    public bool IsFresh { get; set; } = true;

    public bool Opens { get; set; } = true;

    public bool IsWatched { get; set; } = true;

    public int LoadCount { get; private set; }

    public List<string> ReceivedSettings { get; } = [];

    public void Initialize(Action completed) => RunOnOtherThread(completed);

    public void SetRequestConfiguration(AdRequestConfiguration configuration) => ReceivedSettings.Add($"{configuration.IsChildDirected}");

    public void SetAppMuted(bool isMuted) => ReceivedSettings.Add(isMuted ? "muted" : "heard");

    public void SetAppVolume(float volume) => ReceivedSettings.Add($"{volume}");

    public void Load(string? unitId, AdRequest request, Action<IRewardedAd?, string?> loaded)
    {
        // Counts failed requests too, which lets tests measure the time between attempts.
        LoadCount++;
        (Opened, Closed, FailedToShow) = (null, null, null);
        var ad = Loads ? this : null;
        RunOnOtherThread(() => loaded(ad, ad is null ? "No advertisement is available." : null));
    }

    public bool CanShow(IRewardedAd ad) => IsFresh;

    public void Show(IRewardedAd ad, Action earned)
    {
        // Copies the handlers first, because a callback may call Load, which clears the events
        // before Closed is raised.
        var (opened, closed, failed) = (Opened, Closed, FailedToShow);
        if (!Opens)
        {
            // An advertisement that does not open reports just the failure: neither Opened nor
            // Closed follows.
            RunOnOtherThread(() => failed?.Invoke("It has no picture."));
            return;
        }
        RunOnOtherThread(() =>
        {
            opened?.Invoke();
            if (IsWatched)
            {
                // A second report must not bring a second reward.
                earned();
                earned();
            }
            closed?.Invoke();
        });
    }

    /// <summary>Runs the action on another thread and waits for it.</summary>
    static void RunOnOtherThread(Action action)
    {
        // Join makes the order of events predictable. A callback must not wait for the calling
        // thread, which is blocked here, or neither would continue.
        var thread = new Thread(() => action());
        thread.Start();
        thread.Join();
    }
}
