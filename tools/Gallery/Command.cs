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
        dotnet run --project tools/Gallery -- lesson 13 FOLDER   saves a game in which this lesson of the tutorial comes next; play it with --data FOLDER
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
            if (args is ["lesson", var number, var folder])
            {
                LeaveGame(int.Parse(number), folder);
                return 0;
            }
            var chosen = args[0] == "all" ? entries : [.. entries.Where(entry => entry.Name == args[0])];
            if (chosen.Count == 0)
                throw new ArgumentException($"There is no entry \"{args[0]}\".");
            Show(chosen, args.AsSpan(1));
            return 0;
        }
        catch (Exception exception) when (exception is ArgumentException or FormatException or IOException)
        {
            Console.Error.WriteLine(exception.Message);
            Console.Error.WriteLine(Help);
            return 1;
        }
    }

    static void LeaveGame(int number, string folder)
    {
        var lesson = Lesson.All.FirstOrDefault(lesson => lesson.Number == number)
            ?? throw new ArgumentException($"There is no such lesson. Choose one of {string.Join(", ", Lesson.All.Select(lesson => lesson.Number))}.");
        lesson.Write(folder).GetAwaiter().GetResult();
    }

    static void List(IReadOnlyList<Entry> entries)
    {
        foreach (var kind in entries.GroupBy(entry => entry.Kind))
            Console.WriteLine($"{kind.Key}: {string.Join(", ", kind.Select(entry => entry.Name))}");
        Console.WriteLine();
        Console.WriteLine(Help);
    }

    static void Show(IReadOnlyList<Entry> chosen, ReadOnlySpan<string> options)
    {
        var size = new SKSizeI(1920, 1080);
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
                case "--out" when i + 1 < options.Length:
                    file = options[++i];
                    break;
                case "--size" when i + 1 < options.Length:
                    var sides = options[++i].Split('x');
                    size = new(int.Parse(sides[0]), int.Parse(sides[^1]));
                    break;
                case "--after" when i + 1 < options.Length:
                    after = double.Parse(options[++i], System.Globalization.CultureInfo.InvariantCulture);
                    break;
                case "--strip" when i + 1 < options.Length:
                    var parts = options[++i].Split('x');
                    strip = (double.Parse(parts[0], System.Globalization.CultureInfo.InvariantCulture), int.Parse(parts[^1]));
                    break;
                case "--language" when i + 1 < options.Length:
                    language = options[++i];
                    break;
                default:
                    throw new ArgumentException($"\"{options[i]}\" is an unknown option, or its value is missing.");
            }
        }
        Sample.Speak(language);
        if (isLive)
        {
            LiveWindow.Run(chosen[0], size);
            return;
        }
        // The log says what a picture can't.
        Log.ToConsole = true;
        if (chosen.Count > 1 && file is not null)
            Directory.CreateDirectory(file);
        if (strip is { } film)
        {
            ScreenshotWriter.SaveStrip(chosen[0], file ?? $"{chosen[0].Name}.png", size, after ?? 0, film.Every, film.Count);
            return;
        }
        // Each picture has its own stage and thread.
        Parallel.ForEach(chosen, entry =>
            ScreenshotWriter.Save(entry, chosen.Count > 1 ? Path.Combine(file ?? "", $"{entry.Name}.png") : file ?? $"{entry.Name}.png", size, after ?? entry.ScreenshotDelay));
    }
}
