namespace Engine;

/// <summary>The collages of a frame that is written down first: all processors lay them together before it is painted, each another one.</summary>
sealed class UnfinishedCollages
{
    [ThreadStatic]
    static UnfinishedCollages? current;

    readonly List<Snippet> snippets = [];

    /// <summary>The first snippet of each.</summary>
    readonly List<int> starts = [];

    /// <summary>None where a frame is painted at once.</summary>
    public static UnfinishedCollages? Current => current;

    public void Begin()
    {
        snippets.Clear();
        starts.Clear();
        current = this;
    }

    public void Add(in Snippet snippet)
    {
        if (snippets.Count == 0 || !snippet.IsOnSamePaper(snippets[^1]))
            starts.Add(snippets.Count);
        snippets.Add(snippet);
    }

    public void Finish()
    {
        current = null;
        SharedWork.Run(starts.Count, Lay);
    }

    void Lay(int collage)
    {
        var end = collage + 1 < starts.Count ? starts[collage + 1] : snippets.Count;
        for (var i = starts[collage]; i < end; i++)
            snippets[i].Lay();
    }
}
