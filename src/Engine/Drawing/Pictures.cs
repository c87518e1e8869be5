using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The pictures in content/art by name: "icons/gold", or "map/houses#mill" for the element with that id in a vector drawing. Each is
/// loaded once and never disposed.
/// </summary>
public static partial class Pictures
{
    static readonly string[] extensions = [".svg", ".png", ".webp", ".jpg"];
    static readonly ConcurrentDictionary<string, Lazy<Picture>> pictures = new();
    static readonly ConcurrentDictionary<string, Lazy<XElement>> drawings = new();

    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "content", "art");

    /// <summary>Returns a conspicuous placeholder for a missing or broken picture, and logs it once.</summary>
    public static Picture Get(string name) =>
        pictures.GetOrAdd(name, static key => new Lazy<Picture>(() => Load(key))).Value;

    /// <summary>Only checks the file, not whether it has the part after "#".</summary>
    public static bool Exists(string name) => FindFile(name) is not null;

    /// <summary>Loads pictures in the background, so that the first frame that shows them doesn't wait.</summary>
    public static Task Prepare(IEnumerable<string> names)
    {
        string[] requested = [.. names];
        return Task.Run(() => Parallel.ForEach(requested, name => Get(name)));
    }

    /// <summary>
    /// Loads the drawings of all subfolders, one after the other, and their parts that are shown alone: the first line of a drawing lists
    /// them in <c>data-parts</c>.
    /// </summary>
    /// <param name="first">Folders to load before all others.</param>
    public static void PrepareAll(IReadOnlyList<string> first, CancellationToken cancellation)
    {
        var folders = first
            .Select(name => Path.Combine(Folder, name))
            .Concat(Directory.EnumerateDirectories(Folder).Order(StringComparer.Ordinal))
            .Distinct();
        foreach (var file in folders.SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)))
        {
            if (cancellation.IsCancellationRequested)
                return;
            var name = Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/');
            Get(name);
            if (!file.EndsWith(".svg", StringComparison.Ordinal))
                continue;
            var parts = PartsShownAlone().Match(File.ReadLines(file).FirstOrDefault("")).Groups[1].Value;
            foreach (var part in parts.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Get($"{name}#{part}");
        }
    }

    static Picture Load(string name)
    {
        try
        {
            if (FindFile(name) is not { } file)
            {
                Log.Error($"content/art has no picture \"{name}\"");
            }
            else if (Read(file, GetPart(name)) is { } picture)
            {
                return picture;
            }
            else
            {
                Log.Error($"The picture \"{name}\" cannot be read");
            }
        }
        catch (Exception exception)
        {
            Log.Error($"The picture \"{name}\" cannot be read: {exception.Message}");
        }
        return CreatePlaceholder();
    }

    static Picture? Read(string file, string? part)
    {
        if (!file.EndsWith(".svg", StringComparison.Ordinal))
            return Picture.FromBytes(File.ReadAllBytes(file));
        if (part is null)
            return Picture.FromSvg(File.ReadAllText(file));
        var drawing = drawings.GetOrAdd(file, static path => new Lazy<XElement>(() => SvgFile.Load(path)));
        return SvgFile.ReadPart(drawing.Value, part);
    }

    static string? GetPart(string name) => name.IndexOf('#') is var hash and >= 0 ? name[(hash + 1)..] : null;

    static string? FindFile(string name)
    {
        var hash = name.IndexOf('#');
        var path = Path.GetFullPath(Path.Combine(Folder, hash < 0 ? name : name[..hash]));
        if (!path.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            return null;
        foreach (var extension in extensions)
        {
            if (File.Exists(path + extension))
                return path + extension;
        }
        return null;
    }

    [GeneratedRegex("^<svg[^>]* data-parts=\"([^\"]*)\"")]
    private static partial Regex PartsShownAlone();

    static Picture CreatePlaceholder()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(128, 128));
        canvas.DrawRoundRect(10, 10, 108, 108, 20, 20, Paints.Fill(new SKColor(0xFFFF3DF2)));
        var pen = Paints.Stroke(new SKColor(0xFF1D1430), 10);
        canvas.DrawRoundRect(10, 10, 108, 108, 20, 20, pen);
        canvas.DrawLine(40, 40, 88, 88, pen);
        canvas.DrawLine(88, 40, 40, 88, pen);
        return Picture.FromVector(recorder.EndRecording(), isMissing: true);
    }
}
