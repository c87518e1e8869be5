using System.Diagnostics;
using SDL;

namespace Engine;

/// <summary>Limits the frame rate by sleeping between frames.</summary>
sealed class FramePacer
{
    const double DefaultRate = 60;

    long frameStart;

    /// <summary>Frames per second; 0 follows the display.</summary>
    public double TargetRate { get; set; }

    /// <summary>Frames per second of the display; 0 if unknown.</summary>
    public double DisplayRate { get; set; }

    /// <summary>Whether showing a frame waits for vertical sync.</summary>
    public bool HasVerticalSync { get; set; }

    public void Wait()
    {
        var displayRate = DisplayRate >= 1 ? DisplayRate : DefaultRate;
        var rate = TargetRate > 0 ? Math.Min(TargetRate, 1000) : displayRate;
        var frameLength = Stopwatch.Frequency / rate;

        // Vertical sync sets the pace, but not for a hidden window or a frame without a new picture. Sleeping slightly less than a frame
        // leaves the pace to the display where it works.
        if (HasVerticalSync && rate >= displayRate)
            frameLength *= 0.9;

        var now = Stopwatch.GetTimestamp();
        var due = frameStart + (long)frameLength;
        if (due > now)
            SDL3.SDL_DelayNS((ulong)((due - now) * (1e9 / Stopwatch.Frequency)));

        // After a late frame the next ones make up for half a frame at most.
        frameStart = Math.Max(due, Stopwatch.GetTimestamp() - (long)(frameLength / 2));
    }
}
