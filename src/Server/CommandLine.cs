namespace Brindlefog.Server;

/// <summary>What a program answers on the console to whoever wants to know its options, or got one wrong.</summary>
/// <param name="help">Has a line for each option, which begins with it.</param>
/// <param name="unlisted">These can stand in the command as well, but their place is elsewhere.</param>
public sealed class CommandLine(string help, params IReadOnlyList<string> unlisted)
{
    static readonly string[] askingForHelp = ["--help", "-h", "-?", "/?"];

    /// <returns>The exit code; none when there is nothing to say and the program can begin.</returns>
    public int? Answer(string[] args)
    {
        if (args.Any(askingForHelp.Contains))
        {
            Console.WriteLine(help);
            return 0;
        }
        if (FindFault(args) is not { } fault)
            return null;
        Console.Error.WriteLine($"{fault} --help shows what there is.");
        return 1;
    }

    string? FindFault(string[] args)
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

    bool IsKnown(string option) => option.StartsWith("--", StringComparison.Ordinal)
        && (help.Contains($"\n{option} ", StringComparison.OrdinalIgnoreCase) || unlisted.Contains(option[2..].Split(':')[0], StringComparer.OrdinalIgnoreCase));
}
