using System.Text.RegularExpressions;

namespace Gallery;

/// <summary>
/// Something that the gallery shows, with sample data. All derived classes are found by reflection. The class <c>GuildChat</c> is the entry
/// <c>guild-chat</c>. Screens are in the same folders as in the game.
/// </summary>
abstract partial class Entry(string kind)
{
    public string Name => Capitals().Replace(GetType().Name, "-$1").ToLowerInvariant();

    /// <summary>Heading in the list: "Elements", "Screens" ...</summary>
    public string Kind => kind;

    /// <summary>Seconds until the picture is taken, so that animations can finish.</summary>
    public virtual double ScreenshotDelay => 1;

    /// <summary>Creates the element or screen. It fills the canvas unless it has its own position.</summary>
    public abstract Node Create();

    /// <summary>Does what a player would have done before the picture is taken.</summary>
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
