using System.Diagnostics;

namespace Engine;

/// <summary>
/// A picture that is rendered in the background. Until it is ready the previous one is shown. Without a previous one it fades in.
/// </summary>
sealed class AsyncPicture<T> where T : class
{
    static readonly TimeSpan arriving = TimeSpan.FromSeconds(.12);

    Task<T>? asked;
    T? shown;
    int? size;
    bool wasMissed;
    long arrived;

    /// <summary>Whether it must be drawn again, because a picture is being rendered or fades in.</summary>
    public bool NeedsRedraw => asked is not null || Opacity < 1;

    /// <summary>Opacity while fading in, from 0 to 1.</summary>
    public float Opacity => arrived == 0 ? 1 : (float)Math.Min(1, Stopwatch.GetElapsedTime(arrived) / arriving);

    /// <summary>Whether the picture that was asked for last has another size.</summary>
    public bool NeedsSize(int wanted) => wanted != size;

    public void Load(int wanted, Task<T> picture) => (size, asked) = (wanted, picture);

    /// <summary>The content has changed. The old picture is shown until the new one is ready, if it still fits.</summary>
    public void Invalidate(bool stillFits)
    {
        size = null;
        if (!stillFits)
            shown = null;
    }

    /// <param name="atOnce">Waits for the picture instead of returning the previous one.</param>
    public T? Get(bool atOnce)
    {
        if (asked is not null && (asked.IsCompleted || atOnce))
        {
            arrived = wasMissed ? Stopwatch.GetTimestamp() : 0;
            shown = asked.GetAwaiter().GetResult();
            asked = null;
        }
        wasMissed = shown is null;
        return shown;
    }
}
