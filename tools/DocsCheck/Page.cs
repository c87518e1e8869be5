using System.Text.RegularExpressions;

namespace DocsCheck;

/// <summary>
/// A page of the documentation. A paragraph that starts with the name of a file says where the next code block belongs. The block is the
/// whole file or a diff of some lines. The lines of shell blocks (sh) are commands.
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
                if (FileName().Match(line) is { Success: true } match)
                    target = match.Groups[1].Value;
                continue;
            }
            var code = new List<string>();
            while (lines.Dequeue() is var next && next != "```")
                code.Add(next);
            if (line == "```sh")
                commands.AddRange(code);
            else if (target.Length > 0)
                edits.Add((target, string.Concat(code.Select(codeLine => codeLine + "\n")), line == "```diff"));
            target = "";
        }
    }

    public string Name { get; }

    public IReadOnlyList<string> Commands => commands;

    /// <summary>The files and identifiers that the page mentions.</summary>
    public IReadOnlyList<string> Mentions => mentions;

    /// <summary>Makes the edits of the page in this copy of the repository.</summary>
    public void ApplyEdits(string folder)
    {
        foreach (var (name, code, isDiff) in edits)
        {
            var file = Path.Combine(folder, name);
            var text = code;
            if (isDiff)
            {
                if (!File.Exists(file))
                    throw new DocsException($"{Name}: there is no {name}");
                text = File.ReadAllText(file);
                foreach (var hunk in HunkSeparator().Split(code).Where(hunk => hunk.Length > 0))
                    text = ApplyHunk(text, hunk, name);
            }
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
    }

    string ApplyHunk(string text, string hunk, string file)
    {
        var lines = hunk.TrimEnd('\n').Split('\n');
        var (oldLines, newLines) = (WithoutSign('+'), WithoutSign('-'));
        // So that the first line begins with a line break like all others.
        text = "\n" + text;
        var index = text.IndexOf(oldLines, StringComparison.Ordinal);
        if (index < 0 || text.IndexOf(oldLines, index + 1, StringComparison.Ordinal) >= 0)
            throw new DocsException($"{Name}: {file} has these lines {(index < 0 ? "no longer" : "more than once")}:{oldLines}");
        return text.Remove(index, oldLines.Length).Insert(index, newLines)[1..];

        // Leaves out the lines with this sign, and the first column of the others.
        string WithoutSign(char sign) =>
            $"\n{string.Join('\n', lines.Where(line => !line.StartsWith(sign)).Select(line => line.Length > 0 ? line[1..] : ""))}\n";
    }

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Mention();

    [GeneratedRegex(@"^`([\w./-]+/[\w.-]+\.\w+)`")]
    private static partial Regex FileName();

    [GeneratedRegex("^@@.*\n", RegexOptions.Multiline)]
    private static partial Regex HunkSeparator();
}
