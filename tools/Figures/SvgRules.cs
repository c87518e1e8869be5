/*
 * Checks an SVG document of figure parts and reports each problem with its line instead of
 * throwing. Check looks at ids, elements and attributes of the whole document, compares shared
 * materials with the palette, and then walks down each part to measure its shapes. On that walk,
 * CheckSizes hands stroke, line width and transform from parent to child, as SVG inherits them,
 * and CheckShape compares the resulting sizes with MinSize. The palette comes from Materials,
 * which must have read its document with the same whitespace handling, because materials are
 * compared as text.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace FigureTool;

/// <summary>Rules for one file of parts.</summary>
/// <param name="palette">The text of each material in <c>materials.svg</c>.</param>
/// <param name="report">Called for each problem, with ":", its line and a text.</param>
sealed partial class SvgRules(XDocument document, IReadOnlyDictionary<string, string> palette, Action<string> report)
{
    /// <summary>
    /// Compared as text, so parts must write it exactly like this, in lower case.
    /// </summary>
    const string Ink = "#1d1430";
    /// <summary>
    /// Anything smaller vanishes on the battlefield, where figures are drawn at a scale of 0.4. A little less than 5, because drawings use
    /// rounded numbers.
    /// </summary>
    const float MinSize = 4.95f;

    /// <summary>
    /// Only these elements are measured. Groups just pass their values on to their children.
    /// </summary>
    static readonly HashSet<string> Shapes = ["path", "rect", "circle", "ellipse", "line", "polyline", "polygon"];
    static readonly HashSet<string> AllowedElements =
        [.. Shapes, "svg", "defs", "g", "use", "clipPath", "radialGradient", "linearGradient", "stop", "title", "desc"];

    /// <summary>
    /// Holds the first element of each id. References are looked up here, and so are the copies of
    /// materials.
    /// </summary>
    readonly Dictionary<string, XElement> byId = IndexById(document);

    /// <summary>
    /// Leaves out gradients, but keeps the ids of clip paths and of elements inside parts.
    /// </summary>
    public IEnumerable<string> Ids => byId.Where(e => e.Value.Name.LocalName is not ("radialGradient" or "linearGradient")).Select(e => e.Key);

    /// <summary>
    /// Serializes each element that has an id. Check compares this text exactly, so even another
    /// order of attributes counts as a difference.
    /// </summary>
    public static IReadOnlyDictionary<string, string> Materials(XDocument document) =>
        IndexById(document).ToDictionary(e => e.Key, e => e.Value.ToString(SaveOptions.DisableFormatting));

    /// <summary>
    /// Without DistinctBy, ToDictionary would throw on a duplicate id before Check could report it.
    /// </summary>
    static Dictionary<string, XElement> IndexById(XDocument document) =>
        document.Descendants().Where(e => e.Attribute("id") is not null).DistinctBy(e => e.Attribute("id")!.Value).ToDictionary(e => e.Attribute("id")!.Value);

    public void Check()
    {
        // One report per id, at its last use, even if it occurs three times.
        foreach (var duplicates in document.Descendants().Attributes("id").GroupBy(id => id.Value).Where(group => group.Count() > 1))
            Report(duplicates.Last().Parent!, $"the id {duplicates.Key} is used twice");
        foreach (var element in document.Descendants())
        {
            if (!AllowedElements.Contains(element.Name.LocalName))
                Report(element, $"figures can't use <{element.Name.LocalName}>");
            foreach (var attribute in element.Attributes())
                CheckAttribute(element, attribute);
        }
        foreach (var (id, element) in byId)
        {
            if (palette.TryGetValue(id, out var material) && element.ToString(SaveOptions.DisableFormatting) != material)
                Report(element, $"the material {id} differs from materials.svg");
        }
        // Parts are the groups directly inside a defs element at the top level. Deeper groups
        // belong to a part and are reached by CheckSizes.
        foreach (var part in document.Root!.Elements().Where(e => e.Name.LocalName == "defs").Elements().Where(e => e.Name.LocalName == "g"))
        {
            if (Value(part, "stroke") != Ink || Value(part, "stroke-width") != "8")
                Report(part, $"the part {Value(part, "id")} needs an outline with the colour {Ink} and a width of 8");
            // A part without its own stroke has been reported above. These defaults let its shapes
            // be measured as if it had the right outline.
            CheckSizes(part, SKMatrix.Identity, Ink, 8);
        }
    }

    void CheckAttribute(XElement element, XAttribute attribute)
    {
        var (name, value) = (attribute.Name.LocalName, attribute.Value);
        // A href such as "#eye" becomes "url(#eye)", so one pattern finds both kinds of reference.
        var reference = Reference().Match(name == "href" ? $"url({value})" : value);
        if (reference.Success && !byId.ContainsKey(reference.Groups[1].Value))
            Report(element, $"{reference.Groups[1].Value} is not in this file");
        // CheckSizes reads attributes only, so a line width set by a style or class would escape
        // it.
        if (name is "style" or "class" or "filter" or "mask")
            Report(element, $"figures can't use '{name}'");
        // References and "none" are accepted as well. Hex digits must be in lower case.
        if (name is "fill" or "stroke" or "stop-color" && !reference.Success && value != "none" && !HexColor().IsMatch(value))
            Report(element, $"the colour {value} is not written as #rrggbb");
    }

    /// <summary>
    /// Goes down the tree with the inherited values. An element's own attributes replace stroke and
    /// width, while its transform is combined with that of its parents.
    /// </summary>
    void CheckSizes(XElement element, SKMatrix transform, string stroke, float width)
    {
        stroke = Value(element, "stroke") ?? stroke;
        width = Number(element, "stroke-width", width);
        transform = transform.PreConcat(Transform(Value(element, "transform")));
        // The shapes of a clip path aren't painted, so they may have any size.
        if (element.Name.LocalName == "clipPath")
            return;
        // The root of the determinant is the mean scale, and rotation or mirroring doesn't change
        // it: scale(2, 0.5) gives 1, and scale(-0.5, 0.5) gives 0.5.
        if (Shapes.Contains(element.Name.LocalName))
            CheckShape(element, MathF.Sqrt(MathF.Abs(transform.ScaleX * transform.ScaleY - transform.SkewX * transform.SkewY)), stroke, width);
        foreach (var child in element.Elements())
            CheckSizes(child, transform, stroke, width);
    }

    void CheckShape(XElement shape, float scale, string stroke, float width)
    {
        var hasOutline = stroke != "none";
        // With the usual width of 8, a scale of 0.6 gives 4.8 and is reported, while 0.62 gives
        // 4.96 and passes.
        if (hasOutline && width * scale < MinSize)
            Report(shape, string.Create(CultureInfo.InvariantCulture, $"a line of {width * scale:0.#} units is too thin"));
        // Takes the longer side, so a long thin shape passes. Lines and polygons aren't measured
        // and get a size that passes.
        var size = shape.Name.LocalName switch
        {
            "circle" => 2 * Number(shape, "r", 0),
            "ellipse" => 2 * MathF.Max(Number(shape, "rx", 0), Number(shape, "ry", 0)),
            "rect" => MathF.Max(Number(shape, "width", 0), Number(shape, "height", 0)),
            "path" => SizeOf(shape),
            _ => float.MaxValue,
        };
        // The outline adds half its width on both sides: a circle with a radius of 1 and a line of
        // 8 measures 10.
        if ((size + (hasOutline ? width : 0)) * scale < MinSize)
            Report(shape, string.Create(CultureInfo.InvariantCulture, $"a shape of {size * scale:0.#} units is too small"));
    }

    /// <summary>
    /// The longer side of the path's bounds. An unreadable or empty path is reported here, and the
    /// huge result avoids a second report about its size.
    /// </summary>
    float SizeOf(XElement path)
    {
        using var outline = SKPath.ParseSvgPathData(Value(path, "d") ?? "");
        if (outline is null || outline.IsEmpty)
        {
            Report(path, "the path cannot be read");
            return float.MaxValue;
        }
        // Tight bounds follow the curve itself. Plain bounds would include control points that lie
        // outside it.
        return MathF.Max(outline.TightBounds.Width, outline.TightBounds.Height);
    }

    /// <summary>
    /// Multiplies the steps from left to right, as SVG does: "scale(2) scale(.5)" gives 1. Null or
    /// empty text gives the identity.
    /// </summary>
    static SKMatrix Transform(string? text)
    {
        var matrix = SKMatrix.Identity;
        foreach (Match step in TransformStep().Matches(text ?? ""))
        {
            var values = NumberPattern().Matches(step.Groups[2].Value).Select(n => float.Parse(n.Value, CultureInfo.InvariantCulture)).ToArray();
            matrix = matrix.PreConcat((step.Groups[1].Value, values.Length) switch
            {
                ("scale", 1) => SKMatrix.CreateScale(values[0], values[0]),
                ("scale", 2) => SKMatrix.CreateScale(values[0], values[1]),
                ("matrix", 6) => new SKMatrix(values[0], values[2], values[4], values[1], values[3], values[5], 0, 0, 1),
                _ => SKMatrix.Identity, // translation and rotation don't change the size
            });
        }
        return matrix;
    }

    /// <summary>
    /// The line is 0 unless the document was loaded with LoadOptions.SetLineInfo.
    /// </summary>
    void Report(XElement element, string text) => report($":{((IXmlLineInfo)element).LineNumber}: {text}");

    static string? Value(XElement element, string name) => element.Attribute(name)?.Value;

    /// <summary>
    /// Falls back to the default if the attribute is missing or isn't a plain number, such as
    /// "50%".
    /// </summary>
    static float Number(XElement element, string name, float defaultValue) =>
        float.TryParse(Value(element, name), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    [GeneratedRegex(@"^url\(#([\w-]+)\)$")]
    private static partial Regex Reference();

    [GeneratedRegex("^#[0-9a-f]{6}$")]
    private static partial Regex HexColor();

    [GeneratedRegex(@"(\w+)\(([^)]*)\)")]
    private static partial Regex TransformStep();

    /// <summary>
    /// Needs no separator before a minus sign: ".5-2" gives 0.5 and -2.
    /// </summary>
    [GeneratedRegex(@"-?\d*\.?\d+")]
    private static partial Regex NumberPattern();
}
