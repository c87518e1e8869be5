namespace Brindlefog.Server;

/// <summary>
/// Everything that neighbours have to say, out of the texts in content/neighbours. Each first name is a character with lines
/// of its own; replies fit everybody, and a dialogue takes two or three. Where the files are missing, the neighbours are silent.
/// </summary>
sealed class NeighbourLines
{
    readonly Dictionary<string, ILookup<string, string>> voices = [];

    public NeighbourLines(GameServerOptions options)
    {
        foreach (var voice in Blocks(options, "voices.txt"))
            voices[voice[0].TrimStart('=', ' ')] = Sorted(voice.Skip(1));
        Replies = Sorted(Blocks(options, "replies.txt").SelectMany(block => block));
        Dialogues = [.. Blocks(options, "dialogues.txt").Select(block => block.ConvertAll(Split))];
    }

    /// <summary>By what they answer.</summary>
    public ILookup<string, string> Replies { get; }

    /// <summary>Who speaks is a letter.</summary>
    public List<List<(string Speaker, string Text)>> Dialogues { get; }

    /// <param name="name">The whole name; the first part of it tells the character.</param>
    /// <param name="occasion">As it stands before the lines.</param>
    public IEnumerable<string> Of(string name, string occasion) =>
        voices.TryGetValue(name.Split(' ')[0], out var voice) ? voice[occasion] : [];

    static ILookup<string, string> Sorted(IEnumerable<string> lines) => lines.Select(Split).ToLookup(line => line.Key, line => line.Text);

    static (string Key, string Text) Split(string line) => line.IndexOf(':') is var end && end > 0 ? (line[..end], line[(end + 1)..].Trim()) : ("", line);

    /// <summary>Empty lines stand between them.</summary>
    static IEnumerable<List<string>> Blocks(GameServerOptions options, string name)
    {
        var file = Path.Combine(options.NeighboursFolder ?? "", name);
        return File.Exists(file)
            ? File.ReadAllText(file).ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries)
                .Select(block => block.Split('\n', StringSplitOptions.RemoveEmptyEntries).ToList()).Where(block => block.Count > 0)
            : [];
    }
}
