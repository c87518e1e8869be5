namespace Engine;

/// <summary>The collages of a frame that is recorded first. All cores draw them in parallel before the frame itself is painted.</summary>
sealed class DeferredBlits
{
    [ThreadStatic]
    static DeferredBlits? current;

    readonly List<ImageBlit> snippets = [];

    /// <summary>Indices of the first snippet of each collage.</summary>
    readonly List<int> starts = [];

    /// <summary>Null while frames are painted directly.</summary>
    public static DeferredBlits? Current => current;

    public void Begin()
    {
        snippets.Clear();
        starts.Clear();
        current = this;
    }

    public void Add(in ImageBlit blit)
    {
        if (snippets.Count == 0 || !blit.HasSameTarget(snippets[^1]))
            starts.Add(snippets.Count);
        snippets.Add(blit);
    }

    public void Finish()
    {
        current = null;
        ParallelLoop.Run(starts.Count, Lay);
    }

    void Lay(int collage)
    {
        var end = collage + 1 < starts.Count ? starts[collage + 1] : snippets.Count;
        for (var i = starts[collage]; i < end; i++)
            snippets[i].Execute();
    }
}
