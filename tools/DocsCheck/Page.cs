using System.Text.RegularExpressions;

namespace DocsCheck;

/// <summary>
/// A page of the documentation. A paragraph that starts with the name of a file tells where the next code block belongs: as the whole
/// file, or as a diff of some lines. Shell blocks (sh) are run at the end.
/// </summary>
sealed partial class Page
{
    readonly List<(string File, string Code, bool IsDiff)> edits = [];
    readonly List<string> commands = [];
    readonly List<string> mentions = [];

    public Page(string file)
    {
        Name = Path.GetFileName(file);
        var target = "";
        var lines = new Queue<string>(File.ReadAllLines(file));
        while (lines.TryDequeue(out var line))
        {
            if (!line.StartsWith("```", StringComparison.Ordinal))
            {
                mentions.AddRange(Mention().Matches(line).Select(mention => mention.Groups[1].Value));
                if (FileName().Match(line) is { Success: true } named)
                    target = named.Groups[1].Value;
                continue;
            }
            var code = new List<string>();
            while (lines.Dequeue() is var next && next != "```")
                code.Add(next);
            if (line == "```sh")
                commands.AddRange(code);
            else if (target.Length > 0)
                edits.Add((target, string.Concat(code.Select(written => written + "\n")), line == "```diff"));
            target = "";
        }
    }

    public string Name { get; }

    public IReadOnlyList<string> Commands => commands;

    /// <summary>The files and identifiers that the page mentions.</summary>
    public IReadOnlyList<string> Mentions => mentions;

    /// <summary>Makes all edits of the page and runs its commands.</summary>
    public void Follow(string folder)
    {
        foreach (var (name, code, isDiff) in edits)
        {
            var file = Path.Combine(folder, name);
            var text = code;
            if (isDiff)
            {
                if (!File.Exists(file))
                    throw new DocsException($"{Name}: there is no {name}");
                text = Hunk().Split(code).Where(hunk => hunk.Length > 0).Aggregate(File.ReadAllText(file), (before, hunk) => Change(before, hunk, name));
            }
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
    }

    string Change(string text, string hunk, string file)
    {
        var lines = hunk.TrimEnd('\n').Split('\n');
        var (before, after) = (Without('+'), Without('-'));
        var place = ("\n" + text).IndexOf(before, StringComparison.Ordinal);
        if (place < 0 || ("\n" + text).IndexOf(before, place + 1, StringComparison.Ordinal) >= 0)
            throw new DocsException($"{Name}: {file} has these lines {(place < 0 ? "no longer" : "more than once")}:{before}");
        return ("\n" + text).Remove(place, before.Length).Insert(place, after)[1..];

        string Without(char sign) => $"\n{string.Join('\n', lines.Where(line => !line.StartsWith(sign)).Select(line => line.Length > 0 ? line[1..] : ""))}\n";
    }

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Mention();

    [GeneratedRegex(@"^`([\w./-]+/[\w.-]+\.\w+)`")]
    private static partial Regex FileName();

    [GeneratedRegex("^@@.*\n", RegexOptions.Multiline)]
    private static partial Regex Hunk();
}
