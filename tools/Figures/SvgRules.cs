using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace FigureTool;

/// <summary>Rules for one file of parts. Problems are reported with their line.</summary>
sealed partial class SvgRules(XDocument document, IReadOnlyDictionary<string, string> palette, Action<string> tell)
{
    const string Ink = "#1d1430";
    /// <summary>Figures are drawn at a scale of 0.4 and more, where anything smaller than this vanishes.</summary>
    const float Smallest = 5;

    static readonly HashSet<string> Allowed = ["svg", "defs", "g", "use", "path", "rect", "circle", "ellipse", "line", "polyline", "polygon", "clipPath", "radialGradient", "linearGradient", "stop", "title", "desc"];
    static readonly HashSet<string> Shapes = ["path", "rect", "circle", "ellipse", "line", "polyline", "polygon"];

    readonly Dictionary<string, XElement> byId = Named(document);

    public IEnumerable<string> Ids => byId.Where(e => e.Value.Name.LocalName is not ("radialGradient" or "linearGradient")).Select(e => e.Key);

    public static IReadOnlyDictionary<string, string> Materials(XDocument document) =>
        Named(document).ToDictionary(e => e.Key, e => e.Value.ToString(SaveOptions.DisableFormatting));

    static Dictionary<string, XElement> Named(XDocument document) =>
        document.Descendants().Where(e => e.Attribute("id") is not null).DistinctBy(e => e.Attribute("id")!.Value).ToDictionary(e => e.Attribute("id")!.Value);

    public void Check()
    {
        foreach (var twice in document.Descendants().Attributes("id").GroupBy(a => a.Value).Where(g => g.Count() > 1))
            Tell(twice.Last().Parent!, $"the id {twice.Key} is used twice");
        foreach (var element in document.Descendants())
        {
            if (!Allowed.Contains(element.Name.LocalName))
                Tell(element, $"figures can't use <{element.Name.LocalName}>");
            foreach (var attribute in element.Attributes())
                CheckAttribute(element, attribute);
        }
        foreach (var (id, element) in byId)
        {
            if (palette.TryGetValue(id, out var material) && element.ToString(SaveOptions.DisableFormatting) != material)
                Tell(element, $"the material {id} differs from materials.svg");
        }
        foreach (var part in document.Root!.Elements().Where(e => e.Name.LocalName == "defs").Elements().Where(e => e.Name.LocalName == "g"))
        {
            if (Value(part, "stroke") != Ink || Value(part, "stroke-width") != "8")
                Tell(part, $"the part {Value(part, "id")} needs an outline with the colour {Ink} and a width of 8");
            CheckSizes(part, SKMatrix.Identity, Ink, 8);
        }
    }

    void CheckAttribute(XElement element, XAttribute attribute)
    {
        var (name, value) = (attribute.Name.LocalName, attribute.Value);
        var reference = Reference().Match(name == "href" ? $"url({value})" : value);
        if (reference.Success && !byId.ContainsKey(reference.Groups[1].Value))
            Tell(element, $"{reference.Groups[1].Value} is not in this file");
        if (name is "style" or "class" or "filter" or "mask")
            Tell(element, $"figures can't use '{name}'");
        if (name is "fill" or "stroke" or "stop-color" && !reference.Success && value != "none" && !Colour().IsMatch(value))
            Tell(element, $"the colour {value} is not written as #rrggbb");
    }

    void CheckSizes(XElement element, SKMatrix space, string stroke, float width)
    {
        stroke = Value(element, "stroke") ?? stroke;
        width = Number(element, "stroke-width", width);
        space = space.PreConcat(Transform(Value(element, "transform")));
        if (element.Name.LocalName == "clipPath")
            return;
        if (Shapes.Contains(element.Name.LocalName))
            CheckShape(element, MathF.Sqrt(MathF.Abs(space.ScaleX * space.ScaleY - space.SkewX * space.SkewY)), stroke, width);
        foreach (var child in element.Elements())
            CheckSizes(child, space, stroke, width);
    }

    void CheckShape(XElement shape, float scale, string stroke, float width)
    {
        var outlined = stroke != "none";
        if (outlined && width * scale < Smallest - .05f)
            Tell(shape, string.Create(CultureInfo.InvariantCulture, $"a line of {width * scale:0.#} units is too thin"));
        var size = shape.Name.LocalName switch
        {
            "circle" => 2 * Number(shape, "r", 0),
            "ellipse" => 2 * MathF.Max(Number(shape, "rx", 0), Number(shape, "ry", 0)),
            "rect" => MathF.Max(Number(shape, "width", 0), Number(shape, "height", 0)),
            "path" => SizeOf(shape),
            _ => float.MaxValue,
        };
        if ((size + (outlined ? width : 0)) * scale < Smallest - .05f)
            Tell(shape, string.Create(CultureInfo.InvariantCulture, $"a shape of {size * scale:0.#} units is too small"));
    }

    float SizeOf(XElement path)
    {
        using var outline = SKPath.ParseSvgPathData(Value(path, "d") ?? "");
        if (outline is null || outline.IsEmpty)
        {
            Tell(path, "the path cannot be read");
            return float.MaxValue;
        }
        return MathF.Max(outline.TightBounds.Width, outline.TightBounds.Height);
    }

    static SKMatrix Transform(string? text)
    {
        var matrix = SKMatrix.Identity;
        foreach (Match step in Step().Matches(text ?? ""))
        {
            var v = NumberIn().Matches(step.Groups[2].Value).Select(n => float.Parse(n.Value, CultureInfo.InvariantCulture)).ToArray();
            matrix = matrix.PreConcat((step.Groups[1].Value, v.Length) switch
            {
                ("scale", 1) => SKMatrix.CreateScale(v[0], v[0]),
                ("scale", 2) => SKMatrix.CreateScale(v[0], v[1]),
                ("matrix", 6) => new SKMatrix(v[0], v[2], v[4], v[1], v[3], v[5], 0, 0, 1),
                _ => SKMatrix.Identity, // translation and rotation don't change the size
            });
        }
        return matrix;
    }

    void Tell(XElement element, string text) => tell($":{((IXmlLineInfo)element).LineNumber}: {text}");

    static string? Value(XElement element, string name) => element.Attribute(name)?.Value;

    static float Number(XElement element, string name, float otherwise) =>
        float.TryParse(Value(element, name), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    [GeneratedRegex(@"^url\(#([\w-]+)\)$")]
    private static partial Regex Reference();

    [GeneratedRegex("^#[0-9a-f]{6}$")]
    private static partial Regex Colour();

    [GeneratedRegex(@"(\w+)\(([^)]*)\)")]
    private static partial Regex Step();

    [GeneratedRegex(@"-?\d*\.?\d+")]
    private static partial Regex NumberIn();
}
