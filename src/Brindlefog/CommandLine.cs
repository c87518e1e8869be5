namespace Brindlefog.Program;

/// <summary>What can be asked for in the command; <see cref="ProgramSettings"/> does it.</summary>
static class CommandLine
{
    const string Help = """
        Brindlefog [OPTIONS]

        --server URL          play on this server; without it the game starts one of its own
        --data FOLDER         keep the account, saves and the window's place here
        --server-data FOLDER  where a server of its own keeps its data
        --analytics URL       where milestones are counted, if the player agrees; nowhere without it
        --developer true      open the way behind the scenes
        --until home          end as soon as the home screen stands there
        --help                show this

        Each of them can also stand in the environment (BRINDLEFOG_SERVER=URL) or in settings.json beside the program.
        """;

    static readonly string[] askingForHelp = ["--help", "-h", "-?", "/?"];

    /// <summary>These can stand in the command as well, but their place is the file of settings.</summary>
    static readonly string[] onlyInSettings = ["store", "support", "support-secret", "analytics-tokens", "error-mail"];

    /// <summary>Answers on the console whoever wants to know the options or got one wrong.</summary>
    /// <returns>The exit code; none when there is nothing to say and the game can begin.</returns>
    public static int? Answer(string[] args)
    {
        if (args.Any(askingForHelp.Contains))
        {
            Console.WriteLine(Help);
            return 0;
        }
        if (FindFault(args) is not { } fault)
            return null;
        Console.Error.WriteLine($"{fault} --help shows what there is.");
        return 1;
    }

    static string? FindFault(string[] args)
    {
        for (var i = 0; i < args.Length; i++)
        {
            var option = args[i].Split('=')[0];
            if (!IsKnown(option))
                return $"There is no option {option}.";
            if (option == args[i] && ++i == args.Length)
                return $"{option} needs something after it.";
        }
        return null;
    }

    static bool IsKnown(string option) => option.StartsWith("--", StringComparison.Ordinal)
        && (Help.Contains($"\n{option} ", StringComparison.OrdinalIgnoreCase) || onlyInSettings.Contains(option[2..].Split(':')[0], StringComparer.OrdinalIgnoreCase));
}
