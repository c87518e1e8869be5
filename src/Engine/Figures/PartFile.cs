/*
 * Indexes an SVG file by the ids of the elements directly inside its top-level defs, and turns one
 * of them at a time into a picture. Draw gathers what the element refers to through Collect and
 * Reference, builds a small document from it and has that rendered. The loaded elements are only
 * read after construction.
 */
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Engine.Figures;

/// <summary>An SVG file with parts. Each part becomes a picture of its own, together with the materials it refers to.</summary>
sealed class PartFile
{
    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    readonly Dictionary<string, XElement> definitions;

    public PartFile(string path)
    {
        definitions = [];
        foreach (var element in XDocument.Load(path).Root!.Elements(Svg + "defs").Elements())
        {
            // Elements without an id can't be asked for. The first of several with the same id
            // wins.
            if (element.Attribute("id") is { } id)
                definitions.TryAdd(id.Value, element);
        }
    }

    public SKPicture? Draw(string part)
    {
        if (!definitions.TryGetValue(part, out var element))
            return null;
        string document;
        lock (definitions)
        {
            var needed = new HashSet<XElement>();
            Collect(element, needed);
            // These elements already have a parent, so the constructor copies them and the loaded
            // file stays unchanged.
            document = new XElement(Svg + "svg", new XElement(Svg + "defs", needed), element).ToString(SaveOptions.DisableFormatting);
        }
        using var svg = new SKSvg();
        // The picture outlives its document: it is recorded again without one.
        if (svg.FromSvg(document) is not { } drawn)
            return null;
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(drawn.CullRect).DrawPicture(drawn);
        return recorder.EndRecording();
    }

    void Collect(XElement element, HashSet<XElement> needed)
    {
        foreach (var attribute in element.DescendantsAndSelf().Attributes())
        {
            // Add returns false for an element already collected, which also ends circular
            // references.
            if (Reference(attribute) is { } id && definitions.TryGetValue(id, out var found) && needed.Add(found))
                Collect(found, needed);
        }
    }

    /// <summary>The id behind <c>url(#id)</c> or <c>href="#id"</c>.</summary>
    static string? Reference(XAttribute attribute)
    {
        var value = attribute.Value;
        // For example, "url(#a)" gives "a": five characters go at the start and one at the end.
        if (value.StartsWith("url(#", StringComparison.Ordinal) && value.EndsWith(')'))
            return value[5..^1];
        return attribute.Name.LocalName == "href" && value.StartsWith('#') ? value[1..] : null;
    }
}
