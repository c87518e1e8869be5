namespace Engine;

/// <summary>Collects the blits of a recorded frame. All cores carry them out in parallel before the frame itself is painted.</summary>
sealed class DeferredBlits
{
    [ThreadStatic]
    static DeferredBlits? current;

    readonly List<ImageBlit> blits = [];

    /// <summary>Indices of the first blit of each layer.</summary>
    readonly List<int> starts = [];

    /// <summary>Null while frames are painted directly.</summary>
    public static DeferredBlits? Current => current;

    public void Begin()
    {
        blits.Clear();
        starts.Clear();
        current = this;
    }

    public void Add(in ImageBlit blit)
    {
        if (blits.Count == 0 || !blit.HasSameTarget(blits[^1]))
            starts.Add(blits.Count);
        blits.Add(blit);
    }

    public void Finish()
    {
        current = null;
        ParallelLoop.Run(starts.Count, ExecuteLayer);
    }

    void ExecuteLayer(int layer)
    {
        var end = layer + 1 < starts.Count ? starts[layer + 1] : blits.Count;
        for (var i = starts[layer]; i < end; i++)
            blits[i].Execute();
    }
}
