using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// Where the neighbours belong. Some guilds of theirs are as old as the valley; whoever founds a new one soon gets company. The
/// last places stay free for people.
/// </summary>
sealed class NeighbourGuilds
{
    const int KeptFree = 3;
    const int SmallestOwn = 5;

    /// <summary>Whoever has thrown out so many wants to be among people.</summary>
    const int UnwelcomeAfter = 3;

    /// <summary>Hours before the next one dares to come.</summary>
    const int Shyness = 24;

    /// <summary>For each boss that an old guild has beaten it has so much experience, the rest is from quests.</summary>
    const int XpForEachBoss = 1200;

    static readonly (string Name, string Motto, int Xp, int Weeks)[] first =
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

    /// <summary>When a server begins: guilds that have been there for a while.</summary>
    public void Settle(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var emblems = rules.Guilds.Emblems.Unlocked([]);
        for (var place = 0; place < first.Length; place++)
        {
            var (name, motto, xp, weeks) = first[place];

            // Every eighth, so that each guild has strong ones and weak ones, and nobody shares a first name.
            var members = Enumerable.Range(0, Neighbours.Count / first.Length).Select(index => Neighbours.NumberOf(Neighbours.Count - 1 - place - (index * first.Length)));
            var founded = now.AddDays(-7 * weeks);
            var founder = members.First();
            var guild = Guilds.Found(db, founder, name, new(motto, emblems.CreateRandom(random.Next)), founded);
            db.Execute($"UPDATE guilds SET xp = {xp}, quest = {1 + (xp / 400)} WHERE id = {guild}");
            foreach (var member in members.Skip(1).Take(Room(db, rules, guild)))
                Member.Add(db, guild, member, isAdmin: false, founded.AddDays(random.Next(1, 7 * weeks)));
            db.Execute($"UPDATE members SET donated = abs(random()) % 150 + 20, donated_at = max(joined, {now.AddDays(-1).ToUnixTimeMilliseconds()}) WHERE guild = {guild}");
            if (xp > 1000)
            {
                var beaten = xp / XpForEachBoss;
                db.Execute($"INSERT INTO purchases(guild, feature, purchased) VALUES({guild}, {GuildImprovements.BossFights + "_0"}, {now.AddDays(-7 * (beaten + 1)).ToUnixTimeMilliseconds()})");
                db.Execute($"UPDATE guilds SET fight = {beaten} WHERE id = {guild}");
                db.Execute($"UPDATE members SET total_wins = {beaten} * (20 + abs(random()) % 40) WHERE guild = {guild}");
                GuildBosses.Unlock(db, rules, Guild.Get(db, guild), now.AddHours(-random.Next(40)));
            }
        }
    }

    /// <summary>A guild of people that has just begun gets its first neighbour after some minutes, and each next one a little later.</summary>
    public static List<string> FindLonely(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var ofPeople = db.All(
            $"SELECT guild, count(*), max(joined) FROM members GROUP BY guild HAVING max(player) > 0",
            row => (Id: row.GetString(0), Members: row.GetInt32(1), LastJoined: DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(2))));
        return
        [
            .. ofPeople
                .Where(guild => now - guild.LastJoined > TimeSpan.FromMinutes(2 * guild.Members * guild.Members) && Room(db, rules, guild.Id) > 0
                    && AreWelcome(db, guild.Id, now))
                .Select(guild => guild.Id),
        ];
    }

    public static void Welcome(Connection db, GuildRules rules, DateTimeOffset now)
    {
        foreach (var guild in FindLonely(db, rules, now))
            Bring(db, guild, now);
    }

    /// <summary>Somebody without a guild looks for one that is small; most of the others like it alone.</summary>
    public static void Look(Connection db, GuildRules rules, int neighbour, DateTimeOffset now)
    {
        var small = db.First(
            $"SELECT guild FROM members GROUP BY guild HAVING max(player) < 0 AND count(*) < {SmallestOwn} ORDER BY count(*) LIMIT 1", row => row.GetString(0));
        if (small is not null && Room(db, rules, small) > 0)
            Member.Add(db, small, neighbour, isAdmin: false, now);
    }

    /// <summary>Where people need the place, neighbours make room.</summary>
    /// <returns>Whether this one has left.</returns>
    public static bool MakeRoom(Connection db, GuildRules rules, Guild guild, int neighbour)
    {
        if (Member.Find(db, neighbour)!.IsAdmin || !HasPeople(db, guild.Id) || Member.Count(db, guild.Id) < rules.MaxMembers(guild))
            return false;
        Member.Remove(db, neighbour);
        return true;
    }

    /// <summary>A neighbour leads only where no player could.</summary>
    public static void LeadIfNobodyDoes(Connection db, Guild guild, int neighbour)
    {
        if (!HasPeople(db, guild.Id) && !db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM members WHERE guild = {guild.Id} AND is_admin)"))
            Member.MakeAdmin(db, guild.Id, neighbour);
    }

    /// <summary>
    /// Whoever has handed the guild to a neighbour gets it back when that one comes by. Nobody gets a guild of neighbours by joining
    /// it: they were there before.
    /// </summary>
    public static void HandBack(Connection db, Guild guild, int neighbour)
    {
        if (Member.Find(db, neighbour)!.IsAdmin
            && db.Value<int>($"""
                SELECT player FROM members WHERE guild = {guild.Id} AND player > 0 AND joined < (SELECT joined FROM members WHERE player = {neighbour})
                ORDER BY joined LIMIT 1
                """) is > 0 and var older)
            Member.MakeAdmin(db, guild.Id, older);
    }

    /// <summary>A neighbour who leads wakes the boss as soon as players have given enough for it.</summary>
    public static void WakeBossForGift(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (guild.Boss is not null && guild.BossStart > now.UtcDateTime && rules.Bosses.SkipCost(guild.BossStart, now.UtcDateTime) <= guild.Diamonds
            && db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM members WHERE guild = {guild.Id} AND is_admin AND player < 0)"))
            GuildBosses.Wake(db, rules, guild, now);
    }

    public static bool HasPeople(Connection db, string guild) => db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM members WHERE guild = {guild} AND player > 0)");

    static bool AreWelcome(Connection db, string guild, DateTimeOffset now) => db.First(
        $"SELECT count(*), ifnull(max(happened), 0) FROM thrown_out WHERE guild = {guild} AND player < 0",
        row => row.GetInt32(0) < UnwelcomeAfter && row.GetInt64(1) <= now.AddHours(-Shyness).ToUnixTimeMilliseconds());

    /// <summary>One who has no guild, or else one whose own can do without; with a first name that isn't there yet.</summary>
    static void Bring(Connection db, string guild, DateTimeOffset now)
    {
        var names = db.All($"SELECT player FROM members WHERE guild = {guild}", row => row.GetInt32(0)).ConvertAll(player => FirstName(db, player));
        var free = db.All(
            $"""
            SELECT players.id FROM players LEFT JOIN members ON members.player = players.id
            WHERE players.id BETWEEN {Neighbours.NumberOf(Neighbours.Count - 1)} AND -1 AND players.id NOT IN (SELECT player FROM thrown_out WHERE guild = {guild})
                AND (guild IS NULL OR NOT is_admin
                    AND (SELECT count(*) > {SmallestOwn} AND max(player) < 0 FROM members AS others WHERE others.guild = members.guild))
            ORDER BY guild IS NOT NULL, random()
            """,
            row => row.GetInt32(0));
        if (free.Find(neighbour => !names.Contains(FirstName(db, neighbour))) is var neighbour && neighbour == 0)
            return;
        Member.Remove(db, neighbour);
        Member.Add(db, guild, neighbour, isAdmin: false, now);
    }

    static string FirstName(Connection db, int player) => PlayerName.Of(db, player).Split(' ')[0];

    static int Room(Connection db, GuildRules rules, string guild) => rules.MaxMembers(Guild.Get(db, guild)) - KeptFree - Member.Count(db, guild);
}
