using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>All parts that were ever drawn, found by id. A file is read when the first of its parts is asked for; may be used from any thread.</summary>
public sealed partial class PartLibrary
{
    readonly Dictionary<string, string> fileOf = [];
    readonly ConcurrentDictionary<string, Lazy<PartFile?>> files = new();
    readonly ConcurrentDictionary<string, Lazy<Part>> parts = new();

    public PartLibrary(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            foreach (Match group in GroupWithId().Matches(File.ReadAllText(file)))
                fileOf.TryAdd(group.Groups[1].Value, file);
        }
    }

    public bool Has(string id) => fileOf.ContainsKey(id);

    /// <summary>The part; where there is none, or it cannot be drawn, a mark that nobody overlooks.</summary>
    public Part Get(string id) => parts.GetOrAdd(id, static (id, self) => new(() => self.Draw(id)), this).Value;

    Part Draw(string id)
    {
        if (!fileOf.TryGetValue(id, out var path))
        {
            Log.Warning($"Figures: no file has a part '{id}'");
            return new Part(id, StandIn());
        }
        var file = files.GetOrAdd(path, static path => new(() => Open(path))).Value;
        try
        {
            if (file?.Draw(id) is { } picture)
                return new Part(id, picture);
            if (file is not null)
                Log.Warning($"Figures: the part '{id}' of {path} shows nothing");
        }
        catch (Exception exception)
        {
            Log.Warning($"Figures: the part '{id}' of {path} cannot be drawn: {exception.Message}");
        }
        return new Part(id, StandIn());
    }

    static PartFile? Open(string path)
    {
        try
        {
            return new PartFile(path);
        }
        catch (Exception exception)
        {
            Log.Warning($"Figures: {path} cannot be read: {exception.Message}");
            return null;
        }
    }

    static SKPicture StandIn()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(-30, -30, 30, 30));
        using var paint = new SKPaint { Color = new SKColor(0xff, 0x3d, 0xf2), IsAntialias = true };
        canvas.DrawCircle(0, 0, 26, paint);
        paint.Color = SKColors.White;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 8;
        canvas.DrawLine(-11, -11, 11, 11, paint);
        canvas.DrawLine(-11, 11, 11, -11, paint);
        return recorder.EndRecording();
    }

    [GeneratedRegex("<g id=\"([^\"]+)\"")]
    private static partial Regex GroupWithId();
}
