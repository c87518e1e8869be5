/*
 * Reads guilds from JSON in a detailed and a simplified form and converts both to GuildData. The
 * base class holds the shared fields and does the conversion, while each subclass supplies its
 * members through ConvertMembers. The collection response wraps a list of simplified guilds.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public abstract class GuildResponse : BaseResponse
{
    [JsonPropertyName("guildID")] public string GuildID { get; private set; } = "";

    [JsonPropertyName("name")] public string Name { get; private set; } = "";

    [JsonPropertyName("creatorID")] public string CreatorID { get; private set; } = "";

    [JsonPropertyName("createdAt")] public DateTime CreatedAt { get; private set; }

    [JsonPropertyName("xp")] public long Xp { get; private set; }

    /// <summary>
    /// Starts as a profile without description or emblem, so a response that omits the field still
    /// converts.
    /// </summary>
    [JsonPropertyName("publicProfile")] public PublicGuildData PublicProfile { get; private set; } = new(description: null, emblem: null);

    /// <summary>The id of the quest.</summary>
    [JsonPropertyName("currentQuest")] public long CurrentQuest { get; private set; }

    [JsonPropertyName("diamondBalance")] public int DiamondBalance { get; private set; }

    [JsonPropertyName("diamondFeaturePurchases")] public List<DiamondFeaturePurchaseResponseData> DiamondFeaturePurchases { get; private set; } = [];

    [JsonPropertyName("bossFight")] public BossFightResponseData? BossFight { get; private set; }

    /// <summary>
    /// The spreads run the lazy member and purchase conversions here, so the result holds finished
    /// collections. Without a boss fight in the response, null is passed on.
    /// </summary>
    public GuildData ConvertToGuildDataObject() => new(
        GuildID, Name, CreatedAt, PublicProfile, CreatorID, Xp, CurrentQuest, [.. ConvertMembers()], DiamondBalance,
        [.. DiamondFeaturePurchases.Select(purchase => purchase.ConvertToFeaturePurchase())], BossFight?.ConvertToBossFight());

    protected abstract IEnumerable<GuildMember> ConvertMembers();
}

/// <summary>Includes all data of the members.</summary>
public sealed class DetailedGuildResponse : GuildResponse
{
    /// <summary>
    /// An unreadable member is left out and the rest of the guild stays, so this list can be
    /// shorter than the one sent.
    /// </summary>
    [JsonPropertyName("members"), JsonConverter(typeof(LenientListConverter<DetailedGuildMemberResponseData>))]
    public IReadOnlyList<DetailedGuildMemberResponseData> Members { get; private set; } = [];

    protected override IEnumerable<GuildMember> ConvertMembers() => Members.Select(member => member.ConvertToGuildMemberObject());
}

/// <summary>An entry of a list, with little data about the members.</summary>
public sealed class SimplifiedGuildResponse : GuildResponse
{
    /// <summary>
    /// Has no lenient converter, unlike the detailed list: one unreadable member makes the whole
    /// guild unreadable, and the collection below then leaves that guild out.
    /// </summary>
    [JsonPropertyName("members")] public List<GuildMemberResponseData> Members { get; private set; } = [];

    protected override IEnumerable<GuildMember> ConvertMembers() => Members.Select(member => member.ConvertToGuildMemberObject());
}

public sealed class SimplifiedGuildCollectionResponse : BaseResponse
{
    /// <summary>On the whole server.</summary>
    [JsonPropertyName("numberGuilds")] public int NumberGuilds { get; private set; }

    /// <summary>
    /// Can hold fewer guilds than NumberGuilds says, so don't use one as the count of the other.
    /// </summary>
    [JsonPropertyName("guilds"), JsonConverter(typeof(LenientListConverter<SimplifiedGuildResponse>))]
    public IReadOnlyList<SimplifiedGuildResponse> Guilds { get; private set; } = [];
}
