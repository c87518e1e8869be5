using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>The parts and colours that emblems can consist of.</summary>
public sealed class GuildEmblemSettings
{
    /// <summary>The collection that every guild can use without buying it.</summary>
    public const int DefaultEmblemCollectionId = 0;

    [JsonPropertyName("emblemCollections")] public List<GuildEmblemCollection> EmblemCollections { get; init; } = [];

    public GuildEmblemPart? GetForm(int id) => Find(collection => collection.Forms, id);

    public GuildEmblemPart? GetIcon(int id) => Find(collection => collection.Icons, id);

    public GuildEmblemPart? GetPattern(int id) => Find(collection => collection.Patterns, id);

    public ColorPalette? GetColorPalette(int id) => Find(collection => collection.ColorPalettes, id);

    /// <summary>The collections that a guild can use, in the same order.</summary>
    /// <param name="unlocked">Ids of the collections it has bought.</param>
    public GuildEmblemSettings GetUnlocked(IReadOnlyCollection<int> unlocked) => new()
    {
        EmblemCollections = EmblemCollections.FindAll(collection => collection.Id == DefaultEmblemCollectionId || unlocked.Contains(collection.Id)),
    };

    /// <summary>Whether all its parts and colours exist.</summary>
    public bool IsValidEmblem(GuildEmblem? emblem) =>
        emblem is not null && GetForm(emblem.FormId) is not null && GetIcon(emblem.IconId) is not null && GetPattern(emblem.PatternId) is not null
        && GetColorPalette(emblem.BaseColorId) is not null && GetColorPalette(emblem.PatternColorId) is not null
        && GetColorPalette(emblem.FrameColorId) is not null;

    /// <param name="next">Returns a random number from 0 up to, but not including, its argument.</param>
    public GuildEmblem CreateRandom(Func<int, int> next)
    {
        return new(
            Pick(collection => collection.Forms), Pick(collection => collection.Icons), Pick(collection => collection.Patterns),
            Pick(collection => collection.ColorPalettes), Pick(collection => collection.ColorPalettes), Pick(collection => collection.ColorPalettes));

        int Pick<T>(Func<GuildEmblemCollection, List<T>> getParts) where T : IWithId
        {
            var all = EmblemCollections.SelectMany(getParts).ToList();
            return all[next(all.Count)].Id;
        }
    }

    T? Find<T>(Func<GuildEmblemCollection, List<T>> getParts, int id) where T : class, IWithId
    {
        foreach (var collection in EmblemCollections)
        {
            if (getParts(collection).Find(part => part.Id == id) is { } match)
                return match;
        }
        return null;
    }
}

public interface IWithId
{
    int Id { get; }
}

public sealed class GuildEmblemCollection : IWithId
{
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("forms")] public List<GuildEmblemPart> Forms { get; init; } = [];

    [JsonPropertyName("patterns")] public List<GuildEmblemPart> Patterns { get; init; } = [];

    [JsonPropertyName("icons")] public List<GuildEmblemPart> Icons { get; init; } = [];

    [JsonPropertyName("colorPalettes")] public List<ColorPalette> ColorPalettes { get; init; } = [];
}

/// <summary>A form, a pattern or an icon.</summary>
public sealed class GuildEmblemPart : IWithId
{
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>The file name of its drawing, without folder and extension.</summary>
    [JsonPropertyName("picture")] public string Picture { get; init; } = "";
}

/// <summary>One colour in three shades, each as #rrggbb.</summary>
public sealed class ColorPalette : IWithId
{
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>For forms.</summary>
    [JsonPropertyName("main")] public string MainColor { get; init; } = "";

    /// <summary>For patterns.</summary>
    [JsonPropertyName("secondary")] public string SecondaryColor { get; init; } = "";

    /// <summary>For frames.</summary>
    [JsonPropertyName("highlight")] public string HighlightColor { get; init; } = "";
}
