namespace Engine;

/// <summary>What one figure looks like at one evolution step: its build, its stance and the part that it wears in each slot.</summary>
public sealed class FigureLook
{
    readonly Lazy<SKRect> bounds;
    readonly Dictionary<string, FigureAnimation> plays;

    internal FigureLook(FigureLibrary library, string name, int step, Build build, float scale, Rest[] rests, string?[] parts, Dictionary<string, FigureAnimation> plays)
    {
        Library = library;
        Name = name;
        Step = step;
        Build = build;
        Scale = scale;
        Rests = rests;
        Parts = parts;
        this.plays = plays;
        bounds = new(() => StillPicture.Measure(this));
    }

    public string Name { get; }

    public int Step { get; }

    public Build Build { get; }

    /// <summary>The size of this step; 1 is the size in which the parts are drawn.</summary>
    public float Scale { get; }

    /// <summary>
    /// What the resting figure covers, without its shadow and its glow; the feet stand on 0 and up is minus.
    /// The first call draws the figure: <see cref="Prepare"/> does so in the background.
    /// </summary>
    public SKRect Bounds => bounds.Value;

    internal bool IsMeasured => bounds.IsValueCreated;

    internal FigureLibrary Library { get; }

    internal Rest[] Rests { get; }

    internal string?[] Parts { get; }

    public string? PartIn(string slot) => Build.SlotOf(slot) is var index and >= 0 ? Parts[index] : null;

    /// <summary>What this figure does when it is told to play an animation; null where its build has none of this name.</summary>
    public FigureAnimation? Find(string animation) => plays.GetValueOrDefault(animation) ?? Build.Find(animation);

    public IEnumerable<FigureAnimation> Animations => Build.Animations.Select(animation => Find(animation.Name)!);

    /// <summary>Reads and draws in the background what this look needs, so that it is there in its first frame.</summary>
    /// <param name="scale">Pixels for one unit of the canvas on which the figure will be drawn.</param>
    public Task Prepare(float scale) => Task.WhenAll(
        Task.Run(() => Bounds),
        Library.Sheets.Get(Parts, SpriteSheets.SizeOf(scale * Scale)));

    /// <summary>Moves and scales the figure so that it stands in this box as large as it can, in the middle and on its lower edge.</summary>
    public SKMatrix Fit(SKRect box)
    {
        var scale = MathF.Min(box.Width / Bounds.Width, box.Height / Bounds.Height);
        return SKMatrix.CreateScaleTranslation(scale, scale, box.MidX - Bounds.MidX * scale, box.Bottom - Bounds.Bottom * scale);
    }
}
