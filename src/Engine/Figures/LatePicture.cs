namespace Engine;

/// <summary>A picture that is made in the background. Until it is there, the one before it is shown.</summary>
sealed class LatePicture<T> where T : class
{
    Task<T>? asked;
    T? shown;
    int? size;

    /// <summary>Whether a better picture than the last one is still being made.</summary>
    public bool Waits => asked is not null;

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
            shown = asked.GetAwaiter().GetResult();
            asked = null;
        }
        return shown;
    }
}
