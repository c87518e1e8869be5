using System.Diagnostics;
using SDL;

namespace Engine;

/// <summary>Sleeps between frames, so that the game never runs faster than anyone can see.</summary>
sealed class FramePacer
{
    const double UsualRate = 60;

    long frameStart;

    /// <summary>Frames a second; 0 follows the display.</summary>
    public double WantedRate { get; set; }

    public double DisplayRate { get; set; }

    /// <summary>Showing a picture waits for the display already.</summary>
    public bool IsHeldByDisplay { get; set; }

    public void Wait()
    {
        var displayRate = DisplayRate >= 1 ? DisplayRate : UsualRate;
        var rate = WantedRate > 0 ? Math.Min(WantedRate, 1000) : displayRate;
        var length = Stopwatch.Frequency / rate;

        // The display sets the beat as long as it really does: a hidden window, or a frame without a new picture,
        // is not held by it. Asking for slightly less than a frame leaves the beat to the display where it works.
        if (IsHeldByDisplay && rate >= displayRate)
            length *= 0.9;

        var now = Stopwatch.GetTimestamp();
        var due = frameStart + (long)length;
        if (due > now)
            SDL3.SDL_DelayNS((ulong)((due - now) * (1e9 / Stopwatch.Frequency)));

        // A late frame does not make the next ones hurry.
        frameStart = Math.Max(due, Stopwatch.GetTimestamp() - (long)(length / 2));
    }
}
