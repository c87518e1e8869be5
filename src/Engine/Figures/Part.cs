using SkiaSharp;

namespace Engine.Figures;

/// <summary>One drawn part, around its own pivot at 0,0.</summary>
public sealed class Part
{
    internal Part(string id, SKPicture picture)
    {
        Id = id;
        Picture = picture;
    }

    public string Id { get; }

    public SKPicture Picture { get; }

    /// <summary>What the part covers, outlines included.</summary>
    public SKRect Bounds => Picture.CullRect;
}
