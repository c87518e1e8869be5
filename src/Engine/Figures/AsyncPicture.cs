using System.Diagnostics;

namespace Engine;

/// <summary>
/// A picture that is rendered in the background. Until it is ready the previous one is shown. Without a previous one it fades in.
/// </summary>
sealed class AsyncPicture<T> where T : class
{
    static readonly TimeSpan fadeInTime = TimeSpan.FromSeconds(.12);

    Task<T>? pending;
    T? current;
    int? requestedSizeStep;

    /// <summary>Whether the last call of <see cref="Get"/> had nothing to show. Only then does the next picture fade in.</summary>
    bool wasMissing;

    /// <summary>A timestamp, or 0 if the picture doesn't fade in.</summary>
    long fadeStart;

    /// <summary>Whether it must be drawn again, because a picture is being rendered or fades in.</summary>
    public bool NeedsRedraw => pending is not null || Opacity < 1;

    /// <summary>Opacity while fading in, from 0 to 1.</summary>
    public float Opacity => fadeStart == 0 ? 1 : (float)Math.Min(1, Stopwatch.GetElapsedTime(fadeStart) / fadeInTime);

    /// <summary>Whether the last requested picture has another size or is outdated.</summary>
    public bool NeedsSize(int sizeStep) => sizeStep != requestedSizeStep;

    public void Load(int sizeStep, Task<T> picture) => (requestedSizeStep, pending) = (sizeStep, picture);

    /// <summary>The content has changed. The old picture is shown until the new one is ready, if it still fits.</summary>
    public void Invalidate(bool stillFits)
    {
        requestedSizeStep = null;
        if (!stillFits)
            current = null;
    }

    /// <param name="waits">Waits for the picture instead of returning the previous one.</param>
    public T? Get(bool waits)
    {
        if (pending is not null && (pending.IsCompleted || waits))
        {
            fadeStart = wasMissing ? Stopwatch.GetTimestamp() : 0;
            // Forget the task first, so that a failed one throws only once and not in every frame.
            var finished = pending;
            pending = null;
            current = finished.GetAwaiter().GetResult();
        }
        wasMissing = current is null;
        return current;
    }
}
