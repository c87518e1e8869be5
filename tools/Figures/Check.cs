/*
 * Gathers problems from three sources in one list: logged warnings, the rules for SVG files, and
 * the rules for each minion at steps 0 to 2. Run prints them without duplicates and returns 0 only
 * if the list stayed empty. Minions that look the same at another step as at step 1 are listed
 * too, but don't change the exit code.
 */
using System.Xml;
using System.Xml.Linq;

namespace FigureTool;

/// <summary>Checks whether the drawings of minions, and the files that list their parts, follow the rules.</summary>
static class Check
{
    /// <param name="only">Factions and minions. Null for all.</param>
    /// <returns>The exit code.</returns>
    public static int Run(string folder, string[]? only)
    {
        var problems = new List<string>();
        // The warnings that the game would log about broken content count as problems.
        Log.ToConsole = false;
        // Subscribed before the library is created, so that warnings during loading are caught as
        // well.
        Log.Written += line =>
        {
            // The looks are checked in parallel below, so warnings can arrive on several threads
            // at once.
            lock (problems)
                problems.Add(line.Text.Replace("Figures: ", ""));
        };

        var library = new FigureLibrary(folder) { WaitsForPictures = true };
        // A name that is no faction is taken as a minion, so both can be mixed in one list.
        var minions = only is null
            ? [.. library.Factions.Values.SelectMany(minions => minions)]
            : only.SelectMany(name => library.Factions.TryGetValue(name, out var faction) ? faction : [name]).ToArray();
        CheckFiles(folder, only is null ? null : minions, problems);

        var looks = minions.SelectMany(minion => Enumerable.Range(0, 3).Select(step => library.Find(minion, step))).ToArray();
        // ToArray, because the loop may add warnings to the list as well.
        problems.AddRange(looks.AsParallel().AsOrdered().SelectMany(look => LookRules.FindProblems(library, look)).ToArray());
        // Step 1 is what the others are compared with, and bosses have the same look at each step,
        // so both are left out.
        var unfinished = looks
            .Where(look => look.Step != 1 && !LookRules.IsBoss(look) && HaveSameParts(look, library.Find(look.Name, 1)))
            .Select(look => $"{look.Name} {look.Step}").ToArray();

        foreach (var problem in problems.Distinct())
            Console.WriteLine(problem);
        if (unfinished.Length > 0)
            Console.WriteLine($"Still looks like step 1: {string.Join(", ", unfinished)}");
        Console.WriteLine(problems.Count == 0 ? $"{minions.Length} minions checked, no problems" : $"{problems.Distinct().Count()} problems");
        return problems.Count == 0 ? 0 : 1;
    }

    static void CheckFiles(string folder, string[]? minions, List<string> problems)
    {
        var owners = new Dictionary<string, string>();
        var palette = SvgRules.Materials(XDocument.Parse(File.ReadAllText(Path.Combine(folder, "materials.svg"))));
        // The fixed order decides which file owns an id: the first one keeps it, and later files
        // are reported. All files are read even if only some minions are wanted, because a clash
        // can be with any other file.
        foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.GetRelativePath(folder, file);
            if (name == "materials.svg")
                continue;
            var fileProblems = new List<string>();
            try
            {
                var document = XDocument.Parse(File.ReadAllText(file), LoadOptions.SetLineInfo);
                var rules = new SvgRules(document, palette, problem => fileProblems.Add($"{name}{problem}"));
                foreach (var id in rules.Ids)
                {
                    if (!owners.TryAdd(id, name))
                        fileProblems.Add($"{name}: the id {id} is also in {owners[id]}");
                }
                rules.Check();
            }
            catch (XmlException exception)
            {
                // A file that can't be parsed becomes a problem of its own, and the loop goes on
                // with the next.
                fileProblems.Add($"{name}: {exception.Message}");
            }
            // Files are matched to minions by name. Problems in shared.svg are reported for every
            // selection.
            if (minions is null || minions.Contains(Path.GetFileNameWithoutExtension(file)) || Path.GetFileName(file) == "shared.svg")
                problems.AddRange(fileProblems);
        }
    }

    /// <summary>
    /// Two empty slots count as equal, because null equals null.
    /// </summary>
    static bool HaveSameParts(FigureLook one, FigureLook other) => one.Skeleton.Slots.All(slot => one.PartIn(slot) == other.PartIn(slot));
}
