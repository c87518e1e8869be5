using FigureTool;
const string Usage = """
    Figures sheet FACTION|BUILD|MINION[,MINION...] OUT.png [--black] [--small]   draws the three steps of minions, with their size and the share of their faction's colour
    Figures poses FACTION|BUILD|MINION[,MINION...] OUT.png [--mirror] [--step 0|1|2] [--animation NAME[,NAME...]] [--peak]   draws the peak of all animations, or some animations step by step
    Figures poster OUT.webp                                                draws all minions
    Figures check [FACTION|MINION[,MINION...]]                             lists what breaks the rules for drawings
    Figures tidy [FACTION|MINION...]                                       adds the materials that a file uses, and a picture of all its parts
    Figures particles [EFFECT,...] OUT.png                                 draws effects over time
    --content FOLDER   the content folder; the default is the nearest one above the current folder
    """;

var options = args.Where(a => a.StartsWith("--", StringComparison.Ordinal)).ToHashSet();
string? ValueOf(string option) => Array.IndexOf(args, option) is var i and >= 0 && i + 1 < args.Length ? args[i + 1] : null;
var values = new[] { ValueOf("--content"), ValueOf("--step"), ValueOf("--animation") };
var words = args.Where(a => !a.StartsWith("--", StringComparison.Ordinal) && !values.Contains(a)).ToArray();

var folder = Path.Combine(ValueOf("--content") ?? NearestContent(), "figures");
if (!File.Exists(Path.Combine(folder, "builds.json")))
{
    Console.Error.WriteLine($"{folder} has no figures (builds.json is missing).");
    return 2;
}

switch (words)
{
    case ["sheet", var names, var output]:
        var library = Open(folder);
        return Save(Sheet.Draw(library, Minions(library, names), options.Contains("--black"), options.Contains("--small")), output);
    case ["poses", var names, var output]:
        library = Open(folder);
        var animations = ValueOf("--animation")?.Split(',') ?? [];
        return Save(PoseSheet.Draw(library, Minions(library, names), options.Contains("--mirror"), ValueOf("--step"), animations, animations.Length == 0 || options.Contains("--peak")), output);
    case ["particles", .. var effects, var output]:
        return Save(ParticleSheet.Draw(Path.Combine(folder, "..", "particles"), effects is [var list] ? list.Split(',') : []), output);
    case ["poster", var output]:
        return Save(Poster.Draw(Open(folder), Path.Combine(folder, "..")), output);
    case ["check"]:
        return Check.Run(folder, null);
    case ["check", var names]:
        return Check.Run(folder, names.Split(','));
    case ["tidy", .. var names]:
        PartsFileGenerator.Run(folder, names);
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

static FigureLibrary Open(string folder) => new(folder) { WaitsForPictures = true };

static int Save(SKImage image, string output)
{
    using var file = image.Encode(output.EndsWith(".webp", StringComparison.Ordinal) ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, 90);
    File.WriteAllBytes(output, file.ToArray());
    Console.WriteLine($"{output}: {image.Width} x {image.Height}");
    return 0;
}

static IReadOnlyList<string> Minions(FigureLibrary library, string names)
{
    if (library.Factions.TryGetValue(names, out var faction))
        return faction;
    var ofBuild = library.Factions.Values.SelectMany(minions => minions).Where(minion => library.Find(minion, 1).Skeleton.Name == names).ToList();
    return ofBuild.Count > 0 ? ofBuild : names.Split(',');
}

static string NearestContent()
{
    for (var folder = new DirectoryInfo(Environment.CurrentDirectory); folder is not null; folder = folder.Parent)
    {
        if (File.Exists(Path.Combine(folder.FullName, "content", "figures", "builds.json")))
            return Path.Combine(folder.FullName, "content");
    }
    return Path.Combine(AppContext.BaseDirectory, "content");
}
