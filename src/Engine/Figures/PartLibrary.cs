using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// All drawn parts by id, each with its pivot at 0,0. A file is parsed when the first of its parts is needed. Thread-safe.
/// </summary>
public sealed partial class PartLibrary
{
    /// <summary>The id of the placeholder for missing parts.</summary>
    internal const string Missing = "?";

    /// <summary>In units of the drawing.</summary>
    internal const float OutlineWidth = 6;

    readonly Dictionary<string, string> fileOfPart = [];
    readonly ConcurrentDictionary<string, Lazy<XElement?>> files = new();
    readonly ConcurrentDictionary<string, Lazy<Picture>> parts = new();
    readonly ConcurrentDictionary<string, Task<SKPath>> outlines = new();

    public PartLibrary(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            foreach (Match group in GroupWithId().Matches(File.ReadAllText(file)))
                fileOfPart.TryAdd(group.Groups[1].Value, file);
        }
    }

    public bool Has(string id) => fileOfPart.ContainsKey(id);

    /// <summary>Returns a conspicuous placeholder if the part is missing or can't be read.</summary>
    public Picture Get(string id) => parts.GetOrAdd(id, static (id, library) => new(() => library.Load(id)), this).Value;

    /// <summary>The shape of a part with the line around it. It is traced in the background the first time.</summary>
    /// <param name="waits">Waits for it instead of returning null.</param>
    internal SKPath? FindOutline(string id, bool waits)
    {
        var outline = outlines.GetOrAdd(id, static (id, library) => Task.Run(() => Silhouette.Trace(library.Get(id), OutlineWidth)), this);
        return waits || outline.IsCompletedSuccessfully ? outline.Result : null;
    }

    Picture Load(string id)
    {
        if (id == Missing)
            return CreatePlaceholder();
        if (!fileOfPart.TryGetValue(id, out var path))
        {
            Log.Warning($"Figures: no file has a part '{id}'");
            return CreatePlaceholder();
        }
        if (files.GetOrAdd(path, static path => new(() => LoadFile(path))).Value is not { } file)
            return CreatePlaceholder();
        try
        {
            lock (file)
            {
                if (SvgFile.ReadPart(file, id) is { Bounds.IsEmpty: false } picture)
                    return picture;
            }
            Log.Warning($"Figures: the part '{id}' of {path} is empty");
        }
        catch (Exception exception)
        {
            Log.Warning($"Figures: the part '{id}' of {path} cannot be drawn: {exception.Message}");
        }
        return CreatePlaceholder();
    }

    static XElement? LoadFile(string path)
    {
        try
        {
            return SvgFile.Load(path);
        }
        catch (Exception exception)
        {
            Log.Warning($"Figures: {path} cannot be read: {exception.Message}");
            return null;
        }
    }

    static Picture CreatePlaceholder()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(-30, -30, 30, 30));
        canvas.DrawCircle(0, 0, 26, Paints.Fill(new SKColor(0xff, 0x3d, 0xf2)));
        canvas.DrawLine(-11, -11, 11, 11, Paints.Stroke(SKColors.White, 8));
        canvas.DrawLine(-11, 11, 11, -11, Paints.Stroke(SKColors.White, 8));
        return Picture.FromVector(recorder.EndRecording(), isMissing: true);
    }

    [GeneratedRegex("<g id=\"([^\"]+)\"")]
    private static partial Regex GroupWithId();
}
