using Engine.Drawing;

namespace Gallery;

/// <summary>Pictures that only the gallery needs.</summary>
static class Sample
{
    public static Picture Get(string name) =>
        Picture.FromSvg(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "samples", name + ".svg")))
        ?? throw new IOException($"The sample {name} can't be read.");
}
