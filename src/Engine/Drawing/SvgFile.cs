using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Svg.Skia;

namespace Engine;

/// <summary>Reads vector drawings, whole or a single element by its id.</summary>
static partial class SvgFile
{
    static readonly XNamespace svgNamespace = "http://www.w3.org/2000/svg";
    static readonly SKRect maxArea = new(-10_000, -10_000, 10_000, 10_000);

    /// <summary>Loads a file whose parts are read one by one. <c>XElement.Load</c> would take the path for a URI and decode a "%41" in it.</summary>
    public static XElement Load(string path) => XElement.Parse(File.ReadAllText(path));

    /// <summary>
    /// Reads the whole drawing. Its bounds start at the corner of its view box, so that 0,0 stays where the artist had it.
    /// </summary>
    public static Picture? Read(string text)
    {
        using var svg = new SKSvg();
        var vector = svg.FromSvg(text);
        if (vector is null || vector.CullRect.IsEmpty)
            return null;
        var bounds = vector.CullRect;
        if (ViewBox().Match(text) is { Success: true } box && bounds is { Left: 0, Top: 0 })
            bounds.Location = new(float.Parse(box.Groups[1].Value, CultureInfo.InvariantCulture), float.Parse(box.Groups[2].Value, CultureInfo.InvariantCulture));
        return Picture.FromVector(Record(vector, bounds, bounds.Location - vector.CullRect.Location), bounds);
    }

    /// <summary>Reads one element. A symbol covers its view box. Any other element covers what it draws, in its own coordinates.</summary>
    public static Picture? ReadPart(XElement root, string id)
    {
        var elements = new Dictionary<string, XElement>();
        foreach (var element in root.Descendants())
        {
            if (element.Attribute("id") is { } attribute)
                elements.TryAdd(attribute.Value, element);
        }
        if (!elements.TryGetValue(id, out var part))
            return null;

        var needed = new List<XElement>();
        Collect(part, elements, needed);
        var isSymbol = part.Name == svgNamespace + "symbol";
        var viewBox = isSymbol ? (string?)part.Attribute("viewBox") : null;
        viewBox ??= string.Create(CultureInfo.InvariantCulture, $"{maxArea.Left} {maxArea.Top} {maxArea.Width} {maxArea.Height}");
        var size = viewBox.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var document = new XElement(
            svgNamespace + "svg",
            new XAttribute("viewBox", viewBox), new XAttribute("width", size[2]), new XAttribute("height", size[3]),
            new XElement(svgNamespace + "defs", needed.Where(element => element != part)),
            isSymbol ? new XElement(svgNamespace + "g", part.Attributes().Where(AffectsContent), part.Elements()) : part);
        using var svg = new SKSvg();
        var vector = svg.FromSvg(document.ToString(SaveOptions.DisableFormatting));
        if (vector is null)
            return null;
        return isSymbol
            ? Picture.FromVector(Record(vector, vector.CullRect, default), vector.CullRect)
            : Picture.FromVector(Record(vector, maxArea, maxArea.Location));
    }

    static bool AffectsContent(XAttribute attribute) => attribute.Name.LocalName is not ("viewBox" or "width" or "height");

    /// <summary>Adds the element and everything that it refers to, each once.</summary>
    static void Collect(XElement part, Dictionary<string, XElement> elements, List<XElement> needed)
    {
        if (needed.Contains(part))
            return;
        needed.Add(part);
        foreach (var attribute in part.DescendantsAndSelf().Attributes())
        {
            var value = attribute.Value;
            var id = attribute.Name.LocalName == "href" ? value.TrimStart('#')
                : value.StartsWith("url(#", StringComparison.Ordinal) ? value[5..].TrimEnd(')', ' ')
                : null;
            if (id is not null && elements.TryGetValue(id, out var target) && !part.DescendantsAndSelf().Contains(target))
                Collect(target, elements, needed);
        }
    }

    /// <summary>
    /// Copies the picture, because its reader disposes the original. With an R-tree its bounds are the painted area, and painting a strip
    /// skips the rest.
    /// </summary>
    static SKPicture Record(SKPicture vector, SKRect bounds, SKPoint offset)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(bounds, useRTree: true);
        canvas.Translate(offset.X, offset.Y);
        vector.Playback(canvas);
        return recorder.EndRecording();
    }

    [GeneratedRegex("<svg[^>]* viewBox=\"([-0-9.]+)[ ,]+([-0-9.]+)")]
    private static partial Regex ViewBox();
}
