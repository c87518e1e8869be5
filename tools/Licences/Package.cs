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
        description = XDocument.Parse(File.ReadAllText(DescriptionsIn(folder).Single())).Root!.Elements().First(element => element.Name.LocalName == "metadata");
        Name = Read("id")!;
    }

    public string Name { get; }

    /// <returns>Null for a file that belongs to no package.</returns>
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
        var own = Directory.GetFiles(folder).Where(IsLicence).Order(StringComparer.OrdinalIgnoreCase).ToList();
        if (own.Count > 0)
            return string.Join("\n\n", own.Select(File.ReadAllText));
        var text = Path.Combine(texts, $"{Read("license")}.txt");
        if (!File.Exists(text))
            throw new FileNotFoundException($"There is no text for the licence of {Name}: {Read("license") ?? "the package names none"}", text);
        return $"{Read("copyright") ?? $"Copyright (c) {Read("authors")}"}\n\n{File.ReadAllText(text)}";
    }

    static string[] DescriptionsIn(string folder) => Directory.Exists(folder) ? Directory.GetFiles(folder, "*.nuspec") : [];

    static bool IsLicence(string file) =>
        Path.GetFileName(file) is var name && (name.StartsWith("licen", StringComparison.OrdinalIgnoreCase) || name.Contains("notice", StringComparison.OrdinalIgnoreCase));

    string? Read(string name) => description.Elements().FirstOrDefault(element => element.Name.LocalName == name)?.Value;
}
