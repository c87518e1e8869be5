using System.Xml;
using System.Xml.Linq;

namespace FigureTool;

/// <summary>Checks the drawings and the lists of what minions wear against the rules of the look.</summary>
static class Check
{
    public static int Run(string folder, string[]? only)
    {
        var problems = new List<string>();
        // Warnings about broken content, which the game would log, count as problems.
        Log.ToConsole = false;
        Log.Written += line =>
        {
            lock (problems)
                problems.Add(line.Text.Replace("Figures: ", ""));
        };

        var library = new FigureLibrary(folder) { WaitsForPictures = true };
        var minions = only is null ? [.. library.Factions.Values.SelectMany(m => m)]
            : only.SelectMany(name => library.Factions.TryGetValue(name, out var all) ? all : [name]).ToArray();
        CheckFiles(folder, only is null ? null : minions, problems);

        var looks = minions.SelectMany(minion => Enumerable.Range(0, 3).Select(step => library.Find(minion, step))).ToArray();
        var broken = looks.AsParallel().AsOrdered().SelectMany(look => LookRules.Broken(library, look)).ToArray();
        problems.AddRange(broken);
        var undrawn = looks.Where(look => look.Step != 1 && !LookRules.IsBoss(look) && SameParts(look, library.Find(look.Name, 1))).Select(look => $"{look.Name} {look.Step}").ToArray();

        foreach (var problem in problems.Distinct())
            Console.WriteLine(problem);
        if (undrawn.Length > 0)
            Console.WriteLine($"Still looks like step 1: {string.Join(", ", undrawn)}");
        Console.WriteLine(problems.Count == 0 ? $"{minions.Length} minions checked, no problems" : $"{problems.Distinct().Count()} problems");
        return problems.Count == 0 ? 0 : 1;
    }

    static void CheckFiles(string folder, string[]? minions, List<string> problems)
    {
        var owners = new Dictionary<string, string>();
        var palette = SvgRules.Materials(XDocument.Parse(File.ReadAllText(Path.Combine(folder, "materials.svg"))));
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.GetRelativePath(folder, file);
            if (name == "materials.svg")
                continue;
            var found = new List<string>();
            try
            {
                var rules = new SvgRules(XDocument.Parse(File.ReadAllText(file), LoadOptions.SetLineInfo), palette, text => found.Add($"{name}{text}"));
                foreach (var id in rules.Ids)
                {
                    if (!owners.TryAdd(id, name))
                        found.Add($"{name}: the id {id} is also in {owners[id]}");
                }
                rules.Check();
            }
            catch (XmlException exception)
            {
                found.Add($"{name}: {exception.Message}");
            }
            if (minions is null || minions.Contains(Path.GetFileNameWithoutExtension(file)) || Path.GetFileName(file) == "shared.svg")
                problems.AddRange(found);
        }
    }

    static bool SameParts(FigureLook one, FigureLook other) => one.Skeleton.Slots.All(slot => one.PartIn(slot) == other.PartIn(slot));
}
