namespace Brindlefog;

/// <summary>
/// Guilds. The server knows the player and all prices, and answers with the complete guild after the change. Requests that must count
/// exactly once are only created here, and sent through <see cref="RequestOutbox"/>.
/// </summary>
public sealed partial class PalomirBackend
{
    public Task<DetailedGuildResponse> GetGuild(string guildId) => client.Get<DetailedGuildResponse>($"/guilds/{guildId}");

    /// <summary>Status 404 if the player isn't in a guild.</summary>
    /// <param name="lastKnownGuild">The id of the player's guild as last known, see <see cref="BaseResponse.IsNoLongerMember"/>.</param>
    public Task<DetailedGuildResponse> GetGuildForUser(string userId, string? lastKnownGuild = null) => lastKnownGuild is null
        ? client.Get<DetailedGuildResponse>($"/users/{userId}/guild")
        : client.Get<DetailedGuildResponse>($"/users/{userId}/guild?before={lastKnownGuild}");

    /// <summary>The most experienced guilds come first.</summary>
    public Task<SimplifiedGuildCollectionResponse> GetGuilds(int offset = 0, int limit = 100) =>
        client.Get<SimplifiedGuildCollectionResponse>($"/guilds?offset={offset}&limit={limit}");

    public Task<DetailedGuildResponse> JoinGuild(string guildId) => client.Post<DetailedGuildResponse>($"/guilds/{guildId}/join");

    public Task<DetailedGuildResponse> LeaveGuild(string guildId) => client.Post<DetailedGuildResponse>($"/guilds/{guildId}/leave");

    public Task<DetailedGuildResponse> KickGuildMember(string userId, string guildId) =>
        client.Post<DetailedGuildResponse>($"/guilds/{guildId}/kickmember/{userId}");

    public Task<DetailedGuildResponse> AssignNewGuildLeader(string userId, string guildId) =>
        client.Post<DetailedGuildResponse>($"/guilds/{guildId}/assignleader/{userId}");

    public Task<DetailedGuildResponse> BuyFeature(string guildId, string featureId) =>
        client.Post<DetailedGuildResponse>($"/guilds/{guildId}/diamond-feature-purchases", new BuyFeatureRequest(featureId));

    public Task<DetailedGuildResponse> UnlockBossFight(string guildId) => client.Post<DetailedGuildResponse>($"/guilds/{guildId}/unlock-boss-fight");

    public Task<DetailedGuildResponse> SkipWaitingForBoss(string guildId) => client.Post<DetailedGuildResponse>($"/guilds/{guildId}/skip-boss-wait-time");

    public Task<GuildQuestResponse> GetGuildQuest(string guildId, long questId) => client.Get<GuildQuestResponse>($"/guilds/quests/{guildId}/{questId}");

    public Task<GuildQuestResponse> CompleteQuest(string guildId, long questId) =>
        client.Post<GuildQuestResponse>($"/guilds/quests/{guildId}/{questId}/complete");

    internal static IdempotentRequest CreateGuild(string name, PublicGuildData profile, CurrencyData price) =>
        new($"/guilds", new GuildProfileRequest(name, profile), price);

    /// <param name="price">Null if only the motto changes.</param>
    internal static IdempotentRequest UpdateGuildProfile(string guildId, string name, PublicGuildData profile, CurrencyData? price) =>
        new($"/guilds/{guildId}/profile", new GuildProfileRequest(name, profile), price);

    internal static IdempotentRequest AddDonation(string guildId, int amount, CurrencyData paid) =>
        new($"/guilds/{guildId}/diamond-balance", new AddDonationRequest(amount), paid);

    /// <param name="ticket">Refunded if another member beat the boss first. Null for kills without a ticket.</param>
    internal static IdempotentRequest AddBossKills(string guildId, int fightNr, int kills, CurrencyData? ticket) =>
        new($"/guilds/{guildId}/won-boss-fights", new WonBossFightRequest(kills, fightNr), ticket);

    /// <param name="id">See <see cref="QuestContribution"/>.</param>
    internal static IdempotentRequest IncrementGuildQuestScore(string guildId, long questId, int taskId, int amount, string id) =>
        new($"/guilds/quests/{guildId}/{questId}/increment", new IncrementQuestContributionRequest(taskId, amount)) { Id = id };
}
