namespace Brindlefog.Server;

/// <summary>
/// The chat lines of the neighbours, from content/neighbours. Each first name is a character with its own lines, all characters share
/// the replies, and a dialogue has two or three speakers. Without the files the neighbours say nothing.
/// </summary>
sealed class NeighbourLines
{
    readonly Dictionary<string, ILookup<string, string>> voices = [];

    public NeighbourLines(GameServerOptions options)
    {
        // The first line of a character is its name: "= Captain".
        foreach (var voice in ReadBlocks(options, "voices.txt"))
            voices[voice[0].TrimStart('=', ' ')] = GroupByKey(voice.Skip(1));
        Replies = GroupByKey(ReadBlocks(options, "replies.txt").SelectMany(block => block));
        Dialogues = [.. ReadBlocks(options, "dialogues.txt").Select(block => block.ConvertAll(Split))];
    }

    /// <summary>Keyed by the topic that they answer.</summary>
    public ILookup<string, string> Replies { get; }

    /// <summary>The speakers are letters, such as A and B.</summary>
    public List<List<(string Speaker, string Text)>> Dialogues { get; }

    /// <param name="name">The full name. The first name selects the character.</param>
    /// <param name="occasion">The text before the colon, such as "welcome".</param>
    public IEnumerable<string> Of(string name, string occasion) =>
        voices.TryGetValue(name.Split(' ')[0], out var voice) ? voice[occasion] : [];

    static ILookup<string, string> GroupByKey(IEnumerable<string> lines) => lines.Select(Split).ToLookup(line => line.Key, line => line.Text);

    static (string Key, string Text) Split(string line) => line.IndexOf(':') is var end && end > 0 ? (line[..end], line[(end + 1)..].Trim()) : ("", line);

    /// <summary>Blocks are separated by empty lines.</summary>
    static IEnumerable<List<string>> ReadBlocks(GameServerOptions options, string name)
    {
        var file = Path.Combine(options.NeighboursFolder ?? "", name);
        return File.Exists(file)
            ? File.ReadAllText(file).ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries)
                .Select(block => block.Split('\n', StringSplitOptions.RemoveEmptyEntries).ToList()).Where(block => block.Count > 0)
            : [];
    }
}
