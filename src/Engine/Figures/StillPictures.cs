namespace Engine.Figures;

/// <summary>The pictures of figures on cards and in lists. The ones that were not asked for longest go first.</summary>
sealed class StillPictures
{
    /// <summary>About as many as a long list and two popups show.</summary>
    const int Most = 160;

    readonly Dictionary<(FigureLook Look, int Size), LinkedListNode<Entry>> entries = [];
    readonly LinkedList<Entry> latest = [];

    /// <summary>Steps of a fifth, so that a card that grows while it appears does not ask for a picture in each frame.</summary>
    public static int SizeOf(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 4), -14, 8);

    public Task<StillPicture> Get(FigureLook look, int size)
    {
        lock (entries)
        {
            if (entries.TryGetValue((look, size), out var node))
            {
                latest.Remove(node);
                latest.AddFirst(node);
                return node.Value.Picture;
            }
            if (entries.Count >= Most)
            {
                var oldest = latest.Last!.Value;
                entries.Remove((oldest.Look, oldest.Size));
                latest.RemoveLast();
            }
            var picture = Task.Run(() => StillPicture.Create(look, MathF.Pow(2, size / 4f)));
            entries.Add((look, size), latest.AddFirst(new Entry(look, size, picture)));
            return picture;
        }
    }

    sealed record Entry(FigureLook Look, int Size, Task<StillPicture> Picture);
}
