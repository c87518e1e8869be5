using System.Text.RegularExpressions;

namespace Gallery;

/// <summary>
/// Something that the gallery shows, with sample data. Every class that derives from it is found by itself; its name in
/// small letters is what it is called by, its kind the heading in the list. Screens lie in folders named like those of the game.
/// </summary>
abstract partial class Entry(string kind)
{
    public string Name => Capitals().Replace(GetType().Name, "-$1").ToLowerInvariant();

    /// <summary>"Elements", "Screens" ...</summary>
    public string Kind => kind;

    /// <summary>Seconds until the picture is taken, for what moves into its place.</summary>
    public virtual double Ready => 1;

    /// <summary>The element or the screen. It fills the canvas where it has no place of its own.</summary>
    public abstract Node Create();

    /// <summary>What a person would have done until the picture is taken.</summary>
    public virtual void Use(TestStage stage, Node shown) { }

    public static IReadOnlyList<Entry> FindAll() =>
    [
        .. typeof(Entry).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Entry)) && !type.IsAbstract)
            .Select(type => (Entry)Activator.CreateInstance(type)!)
            .OrderBy(entry => entry.Kind, StringComparer.Ordinal).ThenBy(entry => entry.Name, StringComparer.Ordinal),
    ];

    [GeneratedRegex("(?<=.)([A-Z])")]
    private static partial Regex Capitals();
}
