using System.Diagnostics;

namespace Engine;

/// <summary>
/// A picture that is made in the background. Until it is there, the one before it is shown; where there was none it comes into sight
/// softly.
/// </summary>
sealed class LatePicture<T> where T : class
{
    static readonly TimeSpan arriving = TimeSpan.FromSeconds(.12);

    Task<T>? asked;
    T? shown;
    int? size;
    bool wasMissed;
    long arrived;

    /// <summary>Whether it will soon look better than it did the last time.</summary>
    public bool Waits => asked is not null || Presence < 1;

    /// <summary>How much of it is to be seen, from 0 to 1.</summary>
    public float Presence => arrived == 0 ? 1 : (float)Math.Min(1, Stopwatch.GetElapsedTime(arrived) / arriving);

    /// <summary>Whether nobody has asked for a picture of this size yet.</summary>
    public bool Lacks(int wanted) => wanted != size;

    public void Ask(int wanted, Task<T> picture) => (size, asked) = (wanted, picture);

    /// <summary>The picture shows something else now. The old one serves until the new one is there, if it still fits.</summary>
    public void Outdate(bool stillFits)
    {
        size = null;
        if (!stillFits)
            shown = null;
    }

    /// <param name="atOnce">Waits for the picture instead of showing the one before it.</param>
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
