/*
 * Loads each JSON file of a folder as a named particle effect and builds running effects from them
 * on request. The constructor reads and checks everything up front, so `Create` only looks up
 * emitter data, fills in the caller's shape and colour, and wraps it in new emitters. A file with
 * unreadable or invalid data is logged and replaced by a placeholder, and an unknown name gets the
 * same treatment on first use. The shapes come from a part library on the same folder, which the
 * sprite sheet cache also draws from.
 */
using System.Text.Json;

namespace Engine;

/// <summary>The effects in <c>content/particles</c>, one per file, and the shapes of their particles.</summary>
public sealed class ParticleLibrary
{
    /// <summary>
    /// The folder is read on the first access to `Shared`, not at startup.
    /// </summary>
    static readonly Lazy<ParticleLibrary> shared = new(() => new(Path.Combine(AppContext.BaseDirectory, "content", "particles")));

    readonly Dictionary<string, EmitterData[]> effects = [];
    readonly PartLibrary shapes;

    public ParticleLibrary(string folder)
    {
        shapes = new PartLibrary(folder);
        Sheets = new SpriteSheetCache(shapes);
        // Sorted, so that files load and log warnings in the same order on every file system.
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            try
            {
                var emitters = JsonSerializer.Deserialize<EmitterData[]>(File.ReadAllText(file), FigureLibrary.Json) ?? [];
                foreach (var emitter in emitters)
                    Check(emitter ?? throw new InvalidDataException("an emitter must not be null"));
                // Reached only if all emitters pass, so one bad emitter turns the whole file into
                // the placeholder.
                effects.Add(name, emitters);
            }
            catch (Exception exception) when (exception is JsonException or ArgumentException or InvalidDataException)
            {
                Log.Warning($"Particles: {Path.GetFileName(file)} cannot be read: {exception.Message}");
                effects.Add(name, Placeholder);
            }
        }
    }

    public static ParticleLibrary Shared => shared.Value;

    public IReadOnlyCollection<string> Names => effects.Keys;

    /// <inheritdoc cref="FigureLibrary.WaitsForPictures"/>
    public bool WaitsForPictures { get; set; }

    internal SpriteSheetCache Sheets { get; }

    public bool HasShape(string shape) => shapes.Has(shape);

    public Picture GetShape(string shape) => shapes.Get(shape);

    /// <summary>A conspicuous placeholder for missing effects.</summary>
    static EmitterData[] Placeholder => [new EmitterData { Shapes = [PartLibrary.Missing], Burst = 1, Size = new(60, 60) }];

    /// <summary>Creates an effect. It starts with <see cref="ParticleEffect.Play"/>.</summary>
    /// <param name="shape">The shape of the particles, if the effect leaves it to the caller.</param>
    /// <param name="color">Their colour, if the effect leaves it to the caller.</param>
    public ParticleEffect Create(string name, RandomGenerator? random = null, string shape = "glint", string color = "#ffffff")
    {
        if (!effects.TryGetValue(name, out var emitters))
        {
            Log.Warning($"Particles: there is no effect '{name}'");
            // Stored under the missing name, so the warning appears once per name. From then on
            // `Names` lists it too.
            effects.Add(name, emitters = Placeholder);
        }
        return new ParticleEffect(name, Array.ConvertAll(emitters, data => new Emitter(this, data.With(shape, color))), random ?? RandomGenerator.Shared);
    }

    static void Check(EmitterData emitter)
    {
        if (emitter.Shapes.Length == 0 || emitter.Colors.Length == 0)
            throw new InvalidDataException("particles need at least one shape and one colour");
        // The pattern also rejects a null pair. Empty lists need their own test, because `Any`
        // finds nothing wrong in them.
        if (emitter.Grow.Concat(emitter.Fade).Any(pair => pair is not { Length: 2 }) || emitter.Grow.Length == 0 || emitter.Fade.Length == 0)
            throw new InvalidDataException("'grow' and 'fade' must be lists of pairs, with at least one pair");
        if (emitter.Area.Length != 2 || emitter.Gravity.Length != 2 || emitter.Offset.Length != 2)
            throw new InvalidDataException("'area', 'offset' and 'gravity' must be lists of x and y");
        // Throws if a colour is invalid.
        emitter.With("glint", "#ffffff").ParseColors();
    }
}
