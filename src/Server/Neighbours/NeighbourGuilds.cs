using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// Puts neighbours into guilds. A new server starts with some guilds of neighbours, and neighbours soon join new guilds of players.
/// They leave the last places to players.
/// </summary>
sealed class NeighbourGuilds
{
    const int PlacesForPlayers = 3;
    const int MinNeighbourGuildSize = 5;

    /// <summary>A guild that has kicked this many neighbours gets no more.</summary>
    const int MaxKickedNeighbours = 3;

    /// <summary>Hours between the kick of a neighbour and the arrival of the next one.</summary>
    const int HoursAfterKick = 24;

    /// <summary>The experience of the first guilds decides how many bosses they have beaten, and how many quests they have done.</summary>
    const int XpPerBoss = 1200, XpPerQuest = 400;

    static readonly (string Name, string Motto, int Xp, int Weeks)[] firstGuilds =
    [
        ("TheSoftHammers", "We knock. Then we knock things over.", 4600, 30),
        ("SecondHelping", "Nobody leaves hungry. Some leave rolling.", 3100, 26),
        ("Moonlit_Turnips", "We work at night, because the turnips do.", 2000, 21),
        ("LostAndLoud", "We do not know where we are, but you can hear us.", 1350, 17),
        ("Knights_of_Jam", "Sticky, but noble.", 800, 12),
        ("FogOnToast", "A light breakfast with heavy weapons.", 450, 9),
        ("Almost_Heroes", "Give us a minute.", 200, 5),
        ("Puddle_Pirates", "The sea was too far away.", 0, 2),
    ];

    readonly Random random = new();

    /// <summary>Creates the guilds of a new server, as if they had existed for weeks.</summary>
    public void CreateFirstGuilds(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var emblems = rules.Guilds.Emblems.GetUnlocked([]);
        for (var guildIndex = 0; guildIndex < firstGuilds.Length; guildIndex++)
        {
            var (name, motto, xp, weeks) = firstGuilds[guildIndex];

            // Every eighth neighbour, so that each guild has strong and weak ones, and no two with the same first name.
            var members = Enumerable.Range(0, Neighbours.GuildAndEventCount / firstGuilds.Length)
                .Select(index => Neighbours.IdOf(Neighbours.GuildAndEventCount - 1 - guildIndex - (index * firstGuilds.Length)));
            var founded = now.AddDays(-7 * weeks);
            var founder = members.First();
            var guild = Guilds.Create(db, founder, name, new(motto, emblems.CreateRandom(random.Next)), founded);
            db.Execute($"UPDATE guilds SET xp = {xp}, quest = {1 + (xp / XpPerQuest)} WHERE id = {guild}");
            foreach (var member in members.Skip(1).Take(GetFreePlaces(db, rules, guild)))
                Member.Add(db, guild, member, isAdmin: false, founded.AddDays(random.Next(1, 7 * weeks)));
            var yesterday = now.AddDays(-1).ToUnixTimeMilliseconds();
            db.Execute($"UPDATE members SET donated = abs(random()) % 150 + 20, donated_at = max(joined, {yesterday}) WHERE guild = {guild}");
            var beatenBosses = xp / XpPerBoss;
            if (beatenBosses > 0)
            {
                var purchased = now.AddDays(-7 * (beatenBosses + 1)).ToUnixTimeMilliseconds();
                var bossFights = new GuildImprovementId(GuildImprovements.BossFights, level: 0).ToFeatureId();
                db.Execute($"INSERT INTO purchases(guild, feature, purchased) VALUES({guild}, {bossFights}, {purchased})");
                db.Execute($"UPDATE guilds SET fight = {beatenBosses} WHERE id = {guild}");
                db.Execute($"UPDATE members SET total_wins = {beatenBosses} * (20 + abs(random()) % 40) WHERE guild = {guild}");

                // Announced up to 40 hours ago, so that most bosses have already arrived.
                GuildBosses.Unlock(db, rules, Guild.Get(db, guild), now.AddHours(-random.Next(40)));
            }
        }
    }

    /// <summary>Guilds of players that a neighbour joins now. The more members a guild has, the longer it waits for the next one.</summary>
    public static List<string> FindGuildsToJoin(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var playerGuilds = db.All(
            $"SELECT guild, count(*), max(joined) FROM members GROUP BY guild HAVING max(player) > 0",
            row => (Id: row.GetString(0), Members: row.GetInt32(1), LastJoined: DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(2))));
        return
        [
            .. playerGuilds
                .Where(guild => now - guild.LastJoined > TimeSpan.FromMinutes(2 * guild.Members * guild.Members) && GetFreePlaces(db, rules, guild.Id) > 0
                    && AcceptsNeighbours(db, guild.Id, now))
                .Select(guild => guild.Id),
        ];
    }

    public static void JoinPlayerGuilds(Connection db, GuildRules rules, DateTimeOffset now)
    {
        foreach (var guild in FindGuildsToJoin(db, rules, now))
            AddNeighbour(db, guild, now);
    }

    /// <summary>Adds a neighbour to the smallest guild of neighbours, but only if that has few members.</summary>
    public static void JoinNeighbourGuild(Connection db, GuildRules rules, int neighbour, DateTimeOffset now)
    {
        var smallest = db.First(
            $"SELECT guild FROM members GROUP BY guild HAVING max(player) < 0 AND count(*) < {MinNeighbourGuildSize} ORDER BY count(*) LIMIT 1",
            row => row.GetString(0));
        if (smallest is not null && GetFreePlaces(db, rules, smallest) > 0)
            Member.Add(db, smallest, neighbour, isAdmin: false, now);
    }

    /// <summary>Removes a neighbour from a full guild that has players, so that another player can join.</summary>
    /// <returns>Whether the neighbour has left.</returns>
    public static bool LeaveIfFull(Connection db, GuildRules rules, Guild guild, int neighbour)
    {
        if (Member.Find(db, neighbour)!.IsAdmin || !HasPlayers(db, guild.Id) || Member.Count(db, guild.Id) < rules.MaxMembers(guild))
            return false;
        Member.Remove(db, neighbour);
        return true;
    }

    /// <summary>Makes a neighbour the admin, but only in a guild without players.</summary>
    public static void BecomeAdminIfNone(Connection db, Guild guild, int neighbour)
    {
        if (!HasPlayers(db, guild.Id) && !db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM members WHERE guild = {guild.Id} AND is_admin)"))
            Member.MakeAdmin(db, guild.Id, neighbour);
    }

    /// <summary>
    /// Gives the guild back to a player who has handed it to a neighbour. Players who joined after the neighbour don't count, so
    /// that nobody gets a guild of neighbours by joining it.
    /// </summary>
    public static void ReturnAdminRole(Connection db, Guild guild, int neighbour)
    {
        if (Member.Find(db, neighbour)!.IsAdmin
            && db.Value<int>($"""
                SELECT player FROM members WHERE guild = {guild.Id} AND player > 0 AND joined < (SELECT joined FROM members WHERE player = {neighbour})
                ORDER BY joined LIMIT 1
                """) is > 0 and var older)
            Member.MakeAdmin(db, guild.Id, older);
    }

    /// <summary>If a neighbour is admin, skips the wait for the boss as soon as the guild can pay for it.</summary>
    public static void SkipBossWait(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (guild.Boss is not null && guild.BossStart > now.UtcDateTime && rules.Bosses.SkipCost(guild.BossStart, now.UtcDateTime) <= guild.Diamonds
            && db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM members WHERE guild = {guild.Id} AND is_admin AND player < 0)"))
            GuildBosses.SkipWait(db, rules, guild, now);
    }

    public static bool HasPlayers(Connection db, string guild) => db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM members WHERE guild = {guild} AND player > 0)");

    static bool AcceptsNeighbours(Connection db, string guild, DateTimeOffset now) => db.First(
        $"SELECT count(*), ifnull(max(happened), 0) FROM thrown_out WHERE guild = {guild} AND player < 0",
        row => row.GetInt32(0) < MaxKickedNeighbours && row.GetInt64(1) <= now.AddHours(-HoursAfterKick).ToUnixTimeMilliseconds());

    /// <summary>Adds a neighbour with a new first name: one without a guild, or else one from a guild that has enough members.</summary>
    static void AddNeighbour(Connection db, string guild, DateTimeOffset now)
    {
        var firstNames = db.All($"SELECT player FROM members WHERE guild = {guild}", row => row.GetInt32(0)).ConvertAll(player => GetFirstName(db, player));
        var candidates = db.All(
            $"""
            SELECT players.id FROM players LEFT JOIN members ON members.player = players.id
            WHERE players.id BETWEEN {Neighbours.IdOf(Neighbours.GuildAndEventCount - 1)} AND -1
                AND players.id NOT IN (SELECT player FROM thrown_out WHERE guild = {guild})
                AND (guild IS NULL OR NOT is_admin
                    AND (SELECT count(*) > {MinNeighbourGuildSize} AND max(player) < 0 FROM members AS others WHERE others.guild = members.guild))
            ORDER BY guild IS NOT NULL, random()
            """,
            row => row.GetInt32(0));
        var neighbour = candidates.Find(candidate => !firstNames.Contains(GetFirstName(db, candidate)));
        if (neighbour == 0)
            return;
        Member.Remove(db, neighbour);
        Member.Add(db, guild, neighbour, isAdmin: false, now);
        db.Execute($"UPDATE players SET seen = max(seen, {now.ToUnixTimeMilliseconds()}) WHERE id = {neighbour}");
    }

    static string GetFirstName(Connection db, int player) => PlayerName.Of(db, player).Split(' ')[0];

    static int GetFreePlaces(Connection db, GuildRules rules, string guild) => rules.MaxMembers(Guild.Get(db, guild)) - PlacesForPlayers - Member.Count(db, guild);
}
