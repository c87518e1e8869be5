/*
 * Joins the guild and boss configuration and works out what a guild's experience and purchases
 * mean under it. It stores nothing about a guild, so each call depends on the snapshot it is
 * given.
 */
using System.Text.Json;
using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>The rules of the guilds in one edition of the configuration.</summary>
sealed class GuildRules(GuildConfig<JsonElement, JsonElement> guilds, BossesConfig<JsonElement> bosses)
{
    readonly GuildQuestConfigFactory<JsonElement> quests = new(guilds.QuestsConfig);

    public GuildConfig<JsonElement, JsonElement> Guilds => guilds;

    public GuildProgressionConfig Progression => guilds.ProgressionConfig;

    public BossesConfig<JsonElement> Bosses => bosses;

    /// <summary>
    /// 0 without bosses, where Max alone would throw.
    /// </summary>
    public int MaxXpOfBoss => bosses.Bosses.Select(boss => boss.XpRewardTotal).DefaultIfEmpty().Max();

    public int MaxMembers(Guild guild) =>
        Progression.MaxMembersAt(guild.Xp, (int)Progression.EffectOf(GuildImprovements.MemberCount, guild.Purchases, without: 0));

    /// <summary>Whether all parts of the emblem exist, and the guild can use them.</summary>
    public bool AllowsEmblem(GuildEmblem? emblem, IReadOnlyCollection<GuildImprovementPurchase> purchases) =>
        guilds.Emblems.GetUnlocked(Progression.GetEmblemCollections(purchases)).IsValidEmblem(emblem);

    /// <summary>
    /// The quest's number alone selects its tasks; progress adds the scores.
    /// </summary>
    public GuildQuest<JsonElement> CreateQuest(GuildQuestData progress) => new(progress, quests.GenerateQuestConfigForQuestID(progress.QuestID));

    /// <summary>
    /// The effect is a factor, hence 1 without the improvement. Halves round to the even number:
    /// 1.25 times 50 XP gives 62.
    /// </summary>
    public long XpOfQuest(Guild guild) =>
        (long)MathF.Round(Progression.EffectOf(GuildImprovements.QuestRewards, guild.Purchases, without: 1) * guilds.QuestsConfig.XpPerQuest);
}
