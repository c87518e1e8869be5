/*
 * Holds a guild's description and emblem and judges changes to them by the emblem alone: the new
 * data must have one, and an equal one makes the change free.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

public sealed class PublicGuildData(string? description, GuildEmblem? emblem) : IPublicGuildData
{
    [JsonPropertyName("description")] public string? Description { get; set; } = description;

    [JsonPropertyName("emblem")] public GuildEmblem? Emblem { get; } = emblem;

    /// <summary>
    /// Null or another implementation doesn't match the pattern and gives false.
    /// </summary>
    public bool CanBeChangedTo(IPublicGuildData? newValues) => newValues is PublicGuildData { Emblem: not null };

    /// <summary>Changing the description is free, changing the emblem isn't.</summary>
    public bool CanBeChangedForFreeTo(IPublicGuildData? newValues) =>
        newValues is PublicGuildData { Emblem: { } emblem } && emblem.Equals(Emblem);
}
