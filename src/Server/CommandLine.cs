namespace Brindlefog.Server;

/// <summary>Answers --help and wrong options on the console.</summary>
/// <param name="help">Has a line for each option, which starts with the option's name.</param>
/// <param name="unlisted">Options that are accepted, but don't appear in the help. "tokens" also accepts --tokens:NAME VALUE.</param>
public sealed class CommandLine(string help, params IReadOnlyList<string> unlisted)
{
    static readonly string[] helpOptions = ["--help", "-h", "-?", "/?"];

    /// <returns>The exit code, or null if the program can start.</returns>
    public int? HandleHelpAndErrors(string[] args)
    {
        if (args.Any(helpOptions.Contains))
        {
            Console.WriteLine(help);
            return 0;
        }
        if (FindError(args) is not { } error)
            return null;
        Console.Error.WriteLine($"{error} --help lists all options.");
        return 1;
    }

    string? FindError(string[] args)
    {
        for (var i = 0; i < args.Length; i++)
        {
            var option = args[i].Split('=')[0];
            if (!IsKnown(option))
                return $"Unknown option {option}.";
            if (args[i].Contains('='))
                continue;
            // The next argument is the value.
            i++;
            if (i == args.Length)
                return $"{option} needs a value.";
        }
        return null;
    }

    bool IsKnown(string option) => option.StartsWith("--", StringComparison.Ordinal)
        && (help.Contains($"\n{option} ", StringComparison.OrdinalIgnoreCase) || unlisted.Contains(option[2..].Split(':')[0], StringComparer.OrdinalIgnoreCase));
}
