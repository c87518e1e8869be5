/*
 * Splits the arguments into options, their values and the words of the command, finds the folder
 * of the figures, and lets Run choose the tool by the shape of the command. The exit code is 0 for
 * success, 1 for problems found or an expected error, and 2 for wrong usage or missing content.
 * The local functions at the end read option values, resolve names to minions and save pictures.
 */
using FigureTool;

const string Usage = """
    dotnet run --project tools/Figures -- COMMAND

    sheet MINIONS OUT.png       draws the three steps of minions, with their size and the share of their faction's colour
        --black                 only outlines
        --small                 the size in a fight
    poses MINIONS OUT.png       draws the peak of every animation
        --animation NAME[,...]  draws these animations step by step
        --peak                  only their peak
        --step 0|1|2            only this evolution step
        --mirror                as seen on the other side of the battlefield
    poster OUT.webp             draws all minions
    particles [NAME,...] OUT.png   draws particle effects over time
    check [MINIONS]             lists what breaks the rules for drawings
    tidy [NAME ...]             adds the materials that a file uses, and a picture of all its parts

    MINIONS are names of minions separated by commas, or a faction, such as "greenskins". For sheet and poses also a build: "slinger".
    --content FOLDER   the content folder; the default is the nearest one above the current folder
    """;

var options = args.Where(word => word.StartsWith("--", StringComparison.Ordinal)).ToHashSet();
var optionValues = new[] { GetValue("--content"), GetValue("--step"), GetValue("--animation") };
// Leaves only the command and its operands: "poses slinger out.png --step 1" becomes poses,
// slinger, out.png. Options can therefore stand anywhere.
var command = args.Where(word => !word.StartsWith("--", StringComparison.Ordinal) && !optionValues.Contains(word)).ToArray();

var folder = Path.Combine(GetValue("--content") ?? FindContent(), "figures");
// Without a command the check is skipped, so that the usage is shown outside the repository too.
if (command.Length > 0 && !File.Exists(Path.Combine(folder, "builds.json")))
{
    Console.Error.WriteLine($"{folder} has no figures (builds.json is missing). Start the tool in the repository, or add --content FOLDER.");
    return 2;
}

// Unknown names and file errors end with a short message. Other exceptions pass through with their
// stack trace.
try
{
    return Run();
}
catch (Exception exception) when (exception is ArgumentException or IOException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

int Run()
{
    switch (command)
    {
        case ["sheet", var names, var output]:
            var library = CreateLibrary();
            return Save(Sheet.Draw(library, FindMinions(library, names), options.Contains("--black"), options.Contains("--small")), output);
        case ["poses", var names, var output]:
            // All sections of a switch share one scope, so this assigns the variable that the
            // section for "sheet" declares.
            library = CreateLibrary();
            var animations = GetValue("--animation")?.Split(',') ?? [];
            // Without named animations a sheet shows the peaks of all; named ones are drawn in
            // full unless --peak is given.
            var onlyPeaks = animations.Length == 0 || options.Contains("--peak");
            return Save(
                PoseSheet.Draw(library, FindMinions(library, names), options.Contains("--mirror"), GetValue("--step"), animations, onlyPeaks),
                output);
        // The last word is the output, and a single word before it is the list of effects. Without
        // that list the array is empty, which stands for all effects.
        case ["particles", .. var effects, var output]:
            return Save(ParticleSheet.Draw(Path.Combine(folder, "..", "particles"), effects is [var list] ? list.Split(',') : []), output);
        case ["poster", var output]:
            return Save(Poster.Draw(CreateLibrary(), Path.Combine(folder, "..")), output);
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
}

// The value is the word after the option. Null if the option is missing or is the last word.
string? GetValue(string option) => Array.IndexOf(args, option) is var index and >= 0 && index + 1 < args.Length ? args[index + 1] : null;

FigureLibrary CreateLibrary() => new(folder) { WaitsForPictures = true };

static int Save(SKImage image, string output)
{
    // Every name that doesn't end in ".webp" gets a PNG. The quality of 90 matters for WebP only,
    // as PNG is lossless.
    using var file = image.Encode(output.EndsWith(".webp", StringComparison.Ordinal) ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, 90);
    File.WriteAllBytes(output, file.ToArray());
    Console.WriteLine($"{output}: {image.Width} x {image.Height}");
    return 0;
}

// The names are those of minions, or of a faction or a build.
static IReadOnlyList<string> FindMinions(FigureLibrary library, string names)
{
    // The whole text is tried as a faction, then as a build, and only then split at commas. A list
    // can therefore contain only minions.
    if (library.Factions.TryGetValue(names, out var faction))
        return faction;
    var all = library.Factions.Values.SelectMany(minions => minions).ToList();
    // The build of a minion is the name of its skeleton at step 1.
    var ofBuild = all.Where(minion => library.Find(minion, 1).Skeleton.Name == names).ToList();
    if (ofBuild.Count > 0)
        return ofBuild;
    var minions = names.Split(',');
    // Except keeps the names that no faction contains, and the first of them goes into the
    // message.
    return minions.Except(all).FirstOrDefault() is { } unknown
        ? throw new ArgumentException($"There is no minion, faction or build \"{unknown}\".")
        : minions;
}

// The content folder of the repository, or else the copy beside the program.
static string FindContent()
{
    // Climbs from the current folder to the root, so the tool also works from any subfolder of the
    // repository.
    for (var folder = new DirectoryInfo(Environment.CurrentDirectory); folder is not null; folder = folder.Parent)
    {
        // Looking for builds.json passes over other folders that happen to be called content.
        if (File.Exists(Path.Combine(folder.FullName, "content", "figures", "builds.json")))
            return Path.Combine(folder.FullName, "content");
    }
    return Path.Combine(AppContext.BaseDirectory, "content");
}
