using System.Xml.Linq;

namespace Licences;

/// <summary>A third-party package that is shipped with the game.</summary>
sealed class Package
{
    readonly string folder;
    readonly XElement description;

    public Package(string folder)
    {
        this.folder = folder;
        description = XDocument.Parse(File.ReadAllText(DescriptionsIn(folder).Single())).Root!.Elements()
            .First(element => element.Name.LocalName == "metadata");
        Name = Read("id")!;
    }

    public string Name { get; }

    /// <summary>The folder of the package that contains this file, or null if none does.</summary>
    public static string? FindFolder(string file)
    {
        var folder = Path.GetDirectoryName(file);
        while (folder is not null && DescriptionsIn(folder).Length == 0)
            folder = Path.GetDirectoryName(folder);
        return folder;
    }

    /// <summary>The licence files in the package, or the text of the licence that it names.</summary>
    /// <param name="texts">The folder with texts of licences that packages only name.</param>
    public string FindLicence(string texts)
    {
        var files = Directory.GetFiles(folder).Where(IsLicence).Order(StringComparer.OrdinalIgnoreCase).ToList();
        if (files.Count > 0)
            return string.Join("\n\n", files.Select(File.ReadAllText));
        var licence = Read("license");
        var text = Path.Combine(texts, $"{licence}.txt");
        if (!File.Exists(text))
        {
            throw new FileNotFoundException(licence is null
                ? $"The package {Name} neither contains a licence nor names one."
                : $"The package {Name} only names its licence. Add the text as tools/Licences/Texts/{licence}.txt", text);
        }
        return $"{Read("copyright") ?? $"Copyright (c) {Read("authors")}"}\n\n{File.ReadAllText(text)}";
    }

    static string[] DescriptionsIn(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, "*.nuspec") : [];

    static bool IsLicence(string file)
    {
        var name = Path.GetFileName(file);
        return name.StartsWith("licen", StringComparison.OrdinalIgnoreCase) || name.Contains("notice", StringComparison.OrdinalIgnoreCase);
    }

    string? Read(string name) => description.Elements().FirstOrDefault(element => element.Name.LocalName == name)?.Value;
}
