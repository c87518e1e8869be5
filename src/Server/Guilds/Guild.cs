using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>A snapshot of a guild in the database. It doesn't follow changes.</summary>
/// <param name="Quest">The number of the current quest, from 1.</param>
/// <param name="Boss">The id of the boss that the guild fights or waits for. Null if there is none.</param>
/// <param name="BossStart">When the boss arrives.</param>
/// <param name="Fight">The number of the boss fight. Each new boss increases it.</param>
/// <param name="Kills">In this fight, by all members.</param>
sealed record Guild(string Id, int Creator, long Xp, long Quest, int Diamonds, int? Boss, DateTime BossStart, int Fight, int Kills)
{
    public required List<GuildImprovementPurchase> Purchases { get; init; }

    public static Guild? Find(Connection db, string id) => db.First(
        $"SELECT id, creator, xp, quest, diamonds, boss, boss_start, fight, wins FROM guilds WHERE id = {id}",
        row => new Guild(
            row.GetString(0), row.GetInt32(1), row.GetInt64(2), row.GetInt64(3), row.GetInt32(4),
            row.IsDBNull(5) ? null : row.GetInt32(5), TimeStamp.Read(row.GetInt64(6)), row.GetInt32(7), row.GetInt32(8))
        {
            Purchases = PurchasesOf(db, id),
        });

    /// <exception cref="ApiException">There is no such guild.</exception>
    public static Guild Get(Connection db, string id) => Find(db, id) ?? throw ApiException.NotFound("There is no such guild.");

    /// <exception cref="ApiException">The player isn't a member, or isn't the admin.</exception>
    public static Guild Get(Connection db, string id, int player, bool asAdmin = false)
    {
        var guild = Get(db, id);
        if (Member.Find(db, player) is not { } member || member.Guild != id)
            throw ApiException.Forbidden("Only members can do that.");
        if (asAdmin && !member.IsAdmin)
            throw ApiException.Forbidden("Only the admin can do that.");
        return guild;
    }

    static List<GuildImprovementPurchase> PurchasesOf(Connection db, string id) => db.All(
        $"SELECT feature, purchased, times FROM purchases WHERE guild = {id} ORDER BY purchased, feature",
        row => new GuildImprovementPurchase(GuildImprovementId.FromFeatureId(row.GetString(0)), TimeStamp.Read(row.GetInt64(1)), row.GetInt32(2)));
}
