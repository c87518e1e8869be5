/*
 * Rewrites the files in two passes: WithMaterials refreshes the gradients in all of them, then
 * WithPicture lays out their parts below the definitions. The second pass needs the bounds of the
 * parts, which come from a PartLibrary created in between. Both passes remove what an earlier run
 * added before adding it anew, so the tool can be run repeatedly.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace FigureTool;

/// <summary>
/// Completes files of parts: adds the materials that a file uses, copied from <c>materials.svg</c>, and a picture of each part, so that
/// any viewer can show the file.
/// </summary>
static partial class PartsFileGenerator
{
    const float Width = 1600, Gap = 40;
    const string MaterialsNote = "    <!-- Materials -->";

    /// <param name="only">Factions and minions. Empty for all.</param>
    public static void Run(string folder, string[] only)
    {
        var palette = MaterialLine().Matches(File.ReadAllText(Path.Combine(folder, "materials.svg")))
            .ToDictionary(material => material.Groups[1].Value, material => material.Value.Trim());
        // A name selects a file by its own name or by that of its folder, so a faction's folder
        // brings all files directly in it.
        var files = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Where(file => Path.GetFileName(file) != "materials.svg")
            .Where(file => only.Length == 0
                || only.Contains(Path.GetFileNameWithoutExtension(file))
                || only.Contains(Path.GetFileName(Path.GetDirectoryName(file))))
            .ToArray();
        // Each file is written twice, so the earlier texts are kept to report only files whose
        // final text differs.
        var previousTexts = files.ToDictionary(file => file, File.ReadAllText);
        foreach (var file in files)
            File.WriteAllText(file, WithMaterials(previousTexts[file], palette));
        // Created after the first pass, so that it finds the files with their materials in place.
        var parts = new PartLibrary(folder);
        foreach (var file in files)
        {
            var text = WithPicture(File.ReadAllText(file), parts);
            File.WriteAllText(file, text);
            if (text != previousTexts[file])
                Console.WriteLine($"Updated {file}");
        }
    }

    static string WithMaterials(string text, Dictionary<string, string> palette)
    {
        // Removing the old copies first also drops materials that are no longer used.
        var lines = text.Split('\n').Where(line => line != MaterialsNote && !IsMaterial(line)).ToList();
        var used = Reference().Matches(string.Join('\n', lines)).Select(reference => reference.Groups[1].Value).ToHashSet();
        var start = lines.FindIndex(line => line.Contains("<defs>")) + 1;
        var materials = palette.Where(material => used.Contains(material.Key)).Select(material => "    " + material.Value);
        lines.InsertRange(start, materials.Prepend(MaterialsNote));
        return string.Join('\n', lines);

        // Gradients whose id isn't in the palette belong to the file itself and stay.
        bool IsMaterial(string line) => MaterialLine().Match(line) is { Success: true } match && palette.ContainsKey(match.Groups[1].Value);
    }

    static string WithPicture(string text, PartLibrary parts)
    {
        // Everything after the last closing defs tag is generated and gets replaced, so edits made
        // there are lost.
        var definitions = text[..(text.LastIndexOf("</defs>", StringComparison.Ordinal) + "</defs>".Length)];
        var picture = new List<string>();
        var (x, y, rowHeight) = (Gap, Gap, 0f);
        foreach (Match part in PartStart().Matches(definitions))
        {
            var id = part.Groups[1].Value;
            var bounds = parts.Get(id).Bounds;
            // Starts a new row when a part would cross the right margin: 500 units at x = 1100 end
            // at 1600, beyond 1560. A part at the start of a row stays, however wide, or it would
            // leave an empty row.
            if (x > Gap && x + bounds.Width > Width - Gap)
                (x, y, rowHeight) = (Gap, y + rowHeight + Gap, 0);
            // Bounds needn't start at the origin, so their corner is subtracted: with Left = -30
            // and x = 40 the part moves by 70.
            picture.Add($"""  <use href="#{id}" transform="translate({FormatNumber(x - bounds.Left)} {FormatNumber(y - bounds.Top)})"/>""");
            x += bounds.Width + Gap;
            rowHeight = MathF.Max(rowHeight, bounds.Height);
        }
        var height = FormatNumber(y + rowHeight + Gap);
        var header = $"""<svg xmlns="http://www.w3.org/2000/svg" width="{Width}" height="{height}" viewBox="0 0 {Width} {height}">""";
        return Header().Replace(definitions, header, 1) + "\n\n  <!-- All parts side by side, to look at -->\n" + string.Join('\n', picture) + "\n</svg>\n";
    }

    static string FormatNumber(float value) => MathF.Round(value).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The whole gradient, with its closing tag, must be on one line to be recognised.
    /// </summary>
    [GeneratedRegex("""^ *<(?:radial|linear)Gradient id="(\w+)".*</(?:radial|linear)Gradient>$""", RegexOptions.Multiline)]
    private static partial Regex MaterialLine();

    [GeneratedRegex("""url\(#(\w+)\)""")]
    private static partial Regex Reference();

    /// <summary>
    /// Exactly four spaces of indentation mark a part; groups nested deeper are not matched.
    /// </summary>
    [GeneratedRegex("""^ {4}<g id="([\w-]+)""", RegexOptions.Multiline)]
    private static partial Regex PartStart();

    [GeneratedRegex("<svg [^>]*>")]
    private static partial Regex Header();
}
