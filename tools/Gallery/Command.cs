/*
 * Turns the arguments into one of four actions: list the entries, save a game for a lesson, open
 * an entry in a window, or write pictures. Run chooses the entries and hands the remaining
 * arguments to Show, which reads all options before it starts anything. Wrong arguments are
 * signalled with an ArgumentException from any depth. Run catches it, prints its message with the
 * help and returns 1 as the exit code.
 */
namespace Gallery;

/// <summary>The arguments of the program.</summary>
static class Command
{
    const string Help = """
        dotnet run --project tools/Gallery                       lists all entries
        dotnet run --project tools/Gallery -- NAME --out x.png   draws one without a window; "all" draws all of them to a folder
            --size 1280x720     the size of the window
            --after 2.5         seconds before the picture is taken
            --strip 0.5x20      20 pictures side by side, one every half second
            --language de       the language of the texts
        dotnet run --project tools/Gallery -- NAME --live        opens it in a window; Page Up and Page Down show the others
        dotnet watch run --project tools/Gallery -- NAME --live  the same, and updates with every edit; Ctrl+R reloads texts and pictures
        dotnet run --project tools/Gallery -- lesson 13 FOLDER   saves a game in which this lesson of the tutorial comes next; continue it with --data FOLDER
        """;

    public static int Run(string[] args)
    {
        var entries = Entry.FindAll();
        if (args.Length == 0)
        {
            List(entries);
            return 0;
        }
        try
        {
            // Tested before the names of entries, so "lesson" and "all" can't select an entry with
            // that name.
            if (args[0] == "lesson")
            {
                // Matches exactly three arguments. Both fewer and more are an error.
                if (args is not [_, var number, var folder])
                    throw new ArgumentException("A lesson needs a number and a new folder.");
                SaveLesson(number, folder);
                return 0;
            }
            // The name must match exactly, including upper and lower case.
            var selected = args[0] == "all" ? entries : [.. entries.Where(entry => entry.Name == args[0])];
            if (selected.Count == 0)
                throw new ArgumentException($"There is no entry \"{args[0]}\".");
            Show(selected, args.AsSpan(1));
            return 0;
        }
        // Pictures are drawn in parallel, which wraps the exception of a file that can't be written.
        catch (Exception exception) when (exception is ArgumentException || exception.GetBaseException() is IOException)
        {
            // The base exception has the message about the file, where an AggregateException would
            // only say that errors occurred.
            Console.Error.WriteLine(exception.GetBaseException().Message);
            Console.Error.WriteLine();
            Console.Error.WriteLine(Help);
            return 1;
        }
    }

    static void SaveLesson(string number, string folder)
    {
        // Compares the number as text, so "13" finds lesson 13, but "013" doesn't.
        var lesson = Lesson.All.FirstOrDefault(lesson => $"{lesson.Number}" == number)
            ?? throw new ArgumentException($"There is no lesson {number}. Choose one of {string.Join(", ", Lesson.All.Select(lesson => lesson.Number))}.");
        // Waits for the asynchronous write. Unlike Wait, this throws the original exception
        // without wrapping it.
        lesson.Write(folder).GetAwaiter().GetResult();
    }

    static void List(IReadOnlyList<Entry> entries)
    {
        foreach (var kind in entries.GroupBy(entry => entry.Kind))
            Console.WriteLine($"{kind.Key}: {string.Join(", ", kind.Select(entry => entry.Name))}");
        Console.WriteLine();
        Console.WriteLine(Help);
    }

    /// <summary>
    /// Reads the options, then opens a window, saves a strip or saves pictures, in this order of
    /// precedence. If an option occurs twice, the last one wins.
    /// </summary>
    static void Show(IReadOnlyList<Entry> selected, ReadOnlySpan<string> options)
    {
        var size = new SKSizeI(1920, 1080);
        // Null means that --after wasn't given: pictures then use the delay of their entry, and
        // strips start at 0.
        double? after = null;
        string? file = null;
        var language = "en";
        var isLive = false;
        (double Every, int Count)? strip = null;
        for (var i = 0; i < options.Length; i++)
        {
            switch (options[i])
            {
                case "--live":
                    isLive = true;
                    break;
                // An option at the very end has no value. It fails this condition and reaches the
                // default case, which reports it.
                case "--out" when i + 1 < options.Length:
                    file = options[++i];
                    break;
                case "--size" when i + 1 < options.Length:
                    // Arguments are evaluated from left to right, so the first is the name of the
                    // option and the second, after the increment, its value.
                    var (width, height) = ParsePair(options[i], options[++i]);
                    size = new((int)width, (int)height);
                    break;
                case "--after" when i + 1 < options.Length:
                    after = ParseNumber(options[i], options[++i]);
                    break;
                case "--strip" when i + 1 < options.Length:
                    var (every, count) = ParsePair(options[i], options[++i]);
                    // "0.5x20" gives an interval of 0.5 seconds and 20 pictures.
                    strip = (every, (int)count);
                    break;
                case "--language" when i + 1 < options.Length:
                    language = options[++i];
                    break;
                default:
                    throw new ArgumentException($"\"{options[i]}\" is an unknown option, or its value is missing.");
            }
        }
        // Comes before both the window and the pictures, so that their entries are created with
        // texts in the chosen language.
        Sample.LoadTexts(language);
        if (isLive)
        {
            // A window shows one entry at first, even for "all", and ignores the options about
            // files and times.
            LiveWindow.Run(selected[0], size);
            return;
        }
        // Warnings in the log may explain why a picture looks wrong.
        Log.ToConsole = true;
        // For several entries, --out names a folder. It must exist before the parallel writes
        // begin.
        if (selected.Count > 1 && file is not null)
            Directory.CreateDirectory(file);
        if (strip is { } pictures)
        {
            // A strip shows only the first of the selected entries.
            ScreenshotWriter.SaveStrip(selected[0], file ?? $"{selected[0].Name}.png", size, after ?? 0, pictures.Every, pictures.Count);
            return;
        }
        // Each picture has its own stage and thread.
        Parallel.ForEach(selected, entry =>
        {
            // Without --out, pictures go to the current folder under the names of their entries.
            var output = selected.Count > 1 ? Path.Combine(file ?? "", $"{entry.Name}.png") : file ?? $"{entry.Name}.png";
            ScreenshotWriter.Save(entry, output, size, after ?? entry.ScreenshotDelay);
        });
    }

    /// <summary>
    /// Needs exactly one x. The first number may have a fraction, as in "0.5x20", but the second
    /// must be whole. The invariant culture makes the point the decimal separator on any system.
    /// </summary>
    static (double First, double Second) ParsePair(string option, string value) =>
        value.Split('x') is [var left, var right]
            && double.TryParse(left, System.Globalization.CultureInfo.InvariantCulture, out var first) && first > 0
            && int.TryParse(right, System.Globalization.CultureInfo.InvariantCulture, out var second) && second > 0
            ? (first, second)
            : throw new ArgumentException($"{option} needs two numbers above 0 with an x between them, not \"{value}\".");

    static double ParseNumber(string option, string value) =>
        double.TryParse(value, System.Globalization.CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new ArgumentException($"{option} needs a number, not \"{value}\".");
}
