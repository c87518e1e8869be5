/*
 * Describes an emblem by six ids and compares it by these values, not by reference. Both Equals
 * methods and GetHashCode must cover the same six properties, and Clone must copy each of them.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>A guild's emblem: the ids of its parts and colours in <see cref="GuildEmblemSettings"/>.</summary>
public sealed class GuildEmblem(int formId, int iconId, int patternId, int baseColorId, int patternColorId, int frameColorId) : IEquatable<GuildEmblem>
{
    /// <summary>
    /// The JSON key differs from the property name, but the constructor parameter must keep
    /// matching the property, because the deserializer pairs them by name.
    /// </summary>
    [JsonPropertyName("formIndex")] public int FormId { get; set; } = formId;

    [JsonPropertyName("iconIndex")] public int IconId { get; set; } = iconId;

    [JsonPropertyName("patternIndex")] public int PatternId { get; set; } = patternId;

    [JsonPropertyName("baseColor")] public int BaseColorId { get; set; } = baseColorId;

    [JsonPropertyName("patternColor")] public int PatternColorId { get; set; } = patternColorId;

    [JsonPropertyName("frameColor")] public int FrameColorId { get; set; } = frameColorId;

    public GuildEmblem Clone() => new(FormId, IconId, PatternId, BaseColorId, PatternColorId, FrameColorId);

    public bool Equals(GuildEmblem? other) =>
        other is not null
        && (FormId, IconId, PatternId, BaseColorId, PatternColorId, FrameColorId)
            == (other.FormId, other.IconId, other.PatternId, other.BaseColorId, other.PatternColorId, other.FrameColorId);

    public override bool Equals(object? obj) => Equals(obj as GuildEmblem);

    /// <summary>
    /// The properties can be set, so changing an emblem while it is a key in a hash-based
    /// collection makes it unfindable there.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(FormId, IconId, PatternId, BaseColorId, PatternColorId, FrameColorId);
}
