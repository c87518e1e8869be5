namespace Engine;

/// <summary>The look of a figure at one evolution step: its skeleton, its stance and the part in each slot.</summary>
public sealed class FigureLook
{
    readonly Lazy<SKRect> bounds;
    readonly Dictionary<string, FigureAnimation> replacements;

    /// <param name="replacements">Animations that this figure plays instead of those of its skeleton, by the name of the original.</param>
    internal FigureLook(
        FigureLibrary library, string name, int step, Skeleton skeleton, float scale, RestPose[] restPoses, string?[] parts,
        Dictionary<string, FigureAnimation> replacements)
    {
        Library = library;
        Name = name;
        Step = step;
        Skeleton = skeleton;
        Scale = scale;
        RestPoses = restPoses;
        Parts = parts;
        this.replacements = replacements;
        bounds = new(() => StillPicture.Measure(this));
    }

    public string Name { get; }

    public int Step { get; }

    public Skeleton Skeleton { get; }

    /// <summary>The size at this step; 1 is the size at which the parts are drawn.</summary>
    public float Scale { get; }

    /// <summary>
    /// The area of the resting figure without its shadow and its glow. The feet are at 0, and up is negative. The first call renders the
    /// figure; <see cref="Prepare"/> does that in the background.
    /// </summary>
    public SKRect Bounds => bounds.Value;

    internal bool IsMeasured => bounds.IsValueCreated;

    internal FigureLibrary Library { get; }

    internal RestPose[] RestPoses { get; }

    internal string?[] Parts { get; }

    public string? PartIn(string slot) => Skeleton.SlotOf(slot) is var index and >= 0 ? Parts[index] : null;

    /// <summary>The animation that this figure plays under a name, or null if its skeleton has none.</summary>
    public FigureAnimation? Find(string animation) => replacements.GetValueOrDefault(animation) ?? Skeleton.Find(animation);

    public IEnumerable<FigureAnimation> Animations => Skeleton.Animations.Select(animation => Find(animation.Name)!);

    /// <summary>Loads and renders in the background what this look needs, so that it is visible from its first frame.</summary>
    /// <param name="scale">Pixels per unit of the canvas on which the figure will be drawn.</param>
    public Task Prepare(float scale) => Task.WhenAll(
        Task.Run(() => Bounds),
        Library.Sheets.Get(Parts, SpriteSheetCache.GetSizeStep(scale * Scale)));

    /// <summary>The matrix that makes the figure as large as fits into the box, centred on its lower edge.</summary>
    public SKMatrix Fit(SKRect box)
    {
        var scale = MathF.Min(box.Width / Bounds.Width, box.Height / Bounds.Height);
        return SKMatrix.CreateScaleTranslation(scale, scale, box.MidX - Bounds.MidX * scale, box.Bottom - Bounds.Bottom * scale);
    }
}
