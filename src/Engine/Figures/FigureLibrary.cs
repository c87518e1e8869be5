using System.Text.Json;

namespace Engine;

/// <summary>
/// Everything in <c>content/figures</c>: skeletons, figures and their parts. A broken entry is logged once and gets a visible placeholder.
/// </summary>
public sealed class FigureLibrary
{
    internal static readonly JsonSerializerOptions Json = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    static readonly Lazy<FigureLibrary> shared = new(() => new(Path.Combine(AppContext.BaseDirectory, "content", "figures")));

    readonly Dictionary<string, Skeleton> skeletons;
    readonly Dictionary<string, FigureData> figures = [];
    readonly Dictionary<string, List<string>> factions = [];
    readonly Dictionary<(string Name, int Step), FigureLook> looks = [];
    readonly HashSet<string> warnings = [];

    public FigureLibrary(string folder)
    {
        Parts = new PartLibrary(folder);
        Sheets = new SpriteSheetCache(Parts);
        Stills = new StillPictureCache();
        skeletons = SkeletonReader.Read(Path.Combine(folder, "builds.json"));
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            if (Path.GetFileName(file) != "builds.json")
                ReadFaction(file);
        }
    }

    public static FigureLibrary Shared => shared.Value;

    public PartLibrary Parts { get; }

    /// <summary>
    /// Pictures are rendered in the background, and until then a figure is invisible. Tools and tests that draw a single frame set this to
    /// wait instead.
    /// </summary>
    public bool WaitsForPictures { get; set; }

    internal SpriteSheetCache Sheets { get; }

    internal StillPictureCache Stills { get; }

    /// <summary>The ids of the figures of each faction, in the order of its file.</summary>
    public IReadOnlyDictionary<string, List<string>> Factions => factions;

    public bool Has(string figure) => figures.ContainsKey(figure);

    /// <summary>The look of a figure at evolution step 0, 1 or 2.</summary>
    public FigureLook Find(string figure, int step)
    {
        step = Math.Clamp(step, 0, FigureData.StepCount - 1);
        lock (looks)
        {
            if (!looks.TryGetValue((figure, step), out var look))
                looks.Add((figure, step), look = CreateLook(figure, step));
            return look;
        }
    }

    /// <summary>Reads and measures all figures at all steps, so that no screen has to wait for one later.</summary>
    public void PrepareAll(CancellationToken cancellation)
    {
        foreach (var figure in factions.Values.SelectMany(names => names))
        {
            for (var step = 0; step < FigureData.StepCount && !cancellation.IsCancellationRequested; step++)
                _ = Find(figure, step).Bounds;
        }
    }

    void ReadFaction(string file)
    {
        var names = factions[Path.GetFileNameWithoutExtension(file)] = [];
        try
        {
            using var document = JsonDocument.Parse(
                File.ReadAllText(file),
                new JsonDocumentOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
            foreach (var entry in document.RootElement.EnumerateObject())
            {
                try
                {
                    var figure = entry.Value.Deserialize<FigureData>(Json) ?? throw new JsonException("it must not be null");
                    if (!figures.TryAdd(entry.Name, figure))
                        Log.Warning($"Figures: {Path.GetFileName(file)}: {entry.Name} is defined twice");
                    else
                        names.Add(entry.Name);
                }
                catch (JsonException exception)
                {
                    Log.Warning($"Figures: {Path.GetFileName(file)}: {entry.Name} cannot be read: {exception.Message}");
                }
            }
        }
        catch (JsonException exception)
        {
            Log.Warning($"Figures: {Path.GetFileName(file)} cannot be read: {exception.Message}");
        }
    }

    FigureLook CreateLook(string name, int step)
    {
        if (!figures.TryGetValue(name, out var figure))
        {
            WarnOnce($"Figures: there is no figure '{name}'");
            return CreatePlaceholder(name, step);
        }
        if (!skeletons.TryGetValue(figure.Build, out var skeleton))
        {
            WarnOnce($"{Locate(name)}: there is no build '{figure.Build}'");
            return CreatePlaceholder(name, step);
        }
        var stepData = figure.GetStep(step);
        var restPoses = skeleton.RestPoses.ToArray();
        var parts = skeleton.Parts.ToArray();
        foreach (var overrides in new[] { figure.Rest, stepData.Rest })
        {
            foreach (var (slot, rest) in overrides ?? [])
            {
                try
                {
                    SetSlot(restPoses, skeleton, slot, SkeletonReader.ToRest(rest, slot), name);
                }
                catch (InvalidDataException exception)
                {
                    WarnOnce($"{Locate(name)}: {exception.Message}");
                }
            }
        }
        foreach (var overrides in new[] { figure.Parts, stepData.Parts })
        {
            // A part for one side overrides one for both sides, so it comes last.
            foreach (var (slot, part) in (overrides ?? []).OrderBy(entry => skeleton.SlotOf(entry.Key) >= 0))
                SetSlot(parts, skeleton, slot, part, name);
        }
        var replacements = new Dictionary<string, FigureAnimation>();
        foreach (var (animation, played) in (figure.Plays ?? []).Concat(stepData.Plays ?? []))
        {
            if (played is not null && skeleton.Find(played) is { } replacement)
                replacements[animation] = replacement.WithName(animation);
            else
                WarnOnce($"{Locate(name)}: the build {skeleton.Name} has no animation '{played}'");
        }
        return new FigureLook(this, name, step, skeleton, stepData.Scale, restPoses, parts, replacements);
    }

    /// <summary>Sets the value of a slot. "arm", "hand" and "leg" set both sides.</summary>
    void SetSlot<T>(T[] values, Skeleton skeleton, string slot, T value, string figure)
    {
        var (single, left, right) = (skeleton.SlotOf(slot), skeleton.SlotOf(slot + "_left"), skeleton.SlotOf(slot + "_right"));
        if (single >= 0)
            values[single] = value;
        else if (left >= 0 && right >= 0)
            values[left] = values[right] = value;
        else
            WarnOnce($"{Locate(figure)}: the build {skeleton.Name} has no slot '{slot}'");
    }

    /// <summary>The file and the name of a figure, for warnings.</summary>
    string Locate(string figure) => $"Figures: {factions.First(faction => faction.Value.Contains(figure)).Key}.json: {figure}";

    /// <summary>Logs each warning once, because the three steps of a figure can repeat it.</summary>
    void WarnOnce(string text)
    {
        if (warnings.Add(text))
            Log.Warning(text);
    }

    FigureLook CreatePlaceholder(string name, int step)
    {
        var skeleton = skeletons.Values.FirstOrDefault() ?? Skeleton.Placeholder;
        var parts = new string?[skeleton.Slots.Count];
        parts[Math.Max(0, skeleton.SlotOf("body"))] = $"{name}_body";
        return new FigureLook(this, name, step, skeleton, scale: 1, skeleton.RestPoses, parts, []);
    }
}
