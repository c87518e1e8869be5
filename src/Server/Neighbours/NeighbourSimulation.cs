using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// What neighbours do in their guilds: they donate, work on quests, fight the boss and chat. <see cref="PeriodicWork"/> calls it every
/// few seconds. If the server was off for long, only the last days are simulated, so that a player who returns after a month still
/// recognises the valley.
/// </summary>
sealed class NeighbourSimulation(
    Database database, GuildRulesCache rulesCache, NeighbourTalk talk, NeighbourGuilds guilds, ChatRooms rooms, TimeProvider time)
{
    const int VisitsPerWrite = 20;

    static readonly TimeSpan maxCatchUp = TimeSpan.FromDays(3);

    readonly NeighbourSchedule schedule = new(time.LocalTimeZone);
    readonly Random random = new();
    DateTimeOffset? lastUpdate;
    long lastMessageId;

    public async Task Update()
    {
        if (rulesCache.Newest is not { } rules)
            return;
        var now = time.GetUtcNow();
        if (lastUpdate is null || lastUpdate > now)
        {
            await database.Write(db => CorrectFutureTimes(db, rules, now));
            talk.Reset();
        }
        lastUpdate ??= await Initialize(rules, now);
        var from = lastUpdate > now ? now : lastUpdate.Value;
        if (now - from > maxCatchUp)
            from = now - maxCatchUp;

        // Set this before the work, so that a failure isn't repeated forever.
        lastUpdate = now;
        foreach (var visits in schedule.Between(from, now).Chunk(VisitsPerWrite))
            Broadcast(await database.Write(db => SimulateVisits(db, rules, visits)));
        if (database.Read(db => GuildEvent.HasAny(db) || HasNewMessages(db) || talk.IsDue(now) || NeighbourGuilds.FindGuildsToJoin(db, rules, now).Count > 0))
            Broadcast(await database.Write(db => ReactToEvents(db, rules, now)));
    }

    /// <summary>Corrects times in the future, which remain if the clock was ahead. Bosses, new members and comments would have to wait for them.</summary>
    static void CorrectFutureTimes(Connection db, GuildRules rules, DateTimeOffset now)
    {
        GuildBosses.CorrectLongWaits(db, rules, now);
        Member.CorrectFutureJoins(db, now);
        GuildEvent.CorrectFutureTimes(db, now);
    }

    /// <summary>Also creates the first guilds of a new server.</summary>
    /// <returns>When the neighbours were last active.</returns>
    Task<DateTimeOffset> Initialize(GuildRules rules, DateTimeOffset now) => database.Write(db =>
    {
        lastMessageId = db.Value<long>($"SELECT max(id) FROM messages");
        var lastSeen = db.Value<long>($"SELECT max(seen) FROM players WHERE id < 0 AND seen > created");
        if (lastSeen > 0)
            return DateTimeOffset.FromUnixTimeMilliseconds(lastSeen);
        guilds.CreateFirstGuilds(db, rules, now);
        SimulatePast(db, rules, now);
        return now;
    });

    /// <summary>Simulates the last two days of a new server, so that its neighbours seem to have always been here.</summary>
    void SimulatePast(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var lastNeighbour = 0;
        foreach (var (at, neighbour) in schedule.Between(now.AddDays(-2), now))
        {
            db.Execute($"UPDATE players SET seen = {at.ToUnixTimeMilliseconds()} WHERE id = {neighbour}");
            if (Member.Find(db, neighbour) is { } member)
            {
                FightBoss(db, rules, Guild.Get(db, member.Guild), neighbour, at);
                WorkOnQuest(db, rules, Guild.Get(db, member.Guild), neighbour, at);
            }
            lastNeighbour = neighbour;
        }

        // Marks the simulation as done: at the next start, Initialize finds a neighbour who was seen after being created.
        db.Execute($"UPDATE players SET seen = max({now.ToUnixTimeMilliseconds()}, created + 1) WHERE id = {lastNeighbour}");

        // Drop the events, because nobody talks about what happened days ago.
        GuildEvent.TakeAll(db);
    }

    List<(string Guild, byte[] Packet)> SimulateVisits(Connection db, GuildRules rules, (DateTimeOffset Time, int Neighbour)[] visits)
    {
        var messages = new List<(string, byte[])>();
        foreach (var (at, neighbour) in visits)
        {
            messages.AddRange(ReactToEvents(db, rules, at));
            db.Execute($"UPDATE players SET seen = {at.ToUnixTimeMilliseconds()} WHERE id = {neighbour}");
            if (Member.Find(db, neighbour) is { } member)
                Play(db, rules, Guild.Get(db, member.Guild), neighbour, at);
            else
                NeighbourGuilds.JoinNeighbourGuild(db, rules, neighbour, at);
        }
        return messages;
    }

    List<(string Guild, byte[] Packet)> ReactToEvents(Connection db, GuildRules rules, DateTimeOffset now)
    {
        NeighbourGuilds.JoinPlayerGuilds(db, rules, now);
        foreach (var guildEvent in GuildEvent.TakeAll(db))
            talk.React(db, rules, guildEvent);

        var newMessages = db.All(
            $"SELECT guild, player, text, max(id) FROM messages WHERE id > {lastMessageId} AND player > 0 GROUP BY guild",
            row => (Guild: row.GetString(0), Player: row.GetInt32(1), Text: row.GetString(2)));
        lastMessageId = Math.Max(lastMessageId, db.Value<long>($"SELECT max(id) FROM messages"));
        foreach (var (guild, player, text) in newMessages)
            talk.Reply(db, rules, guild, player, text, now);
        return talk.StoreDueMessages(db, now);
    }

    void Play(Connection db, GuildRules rules, Guild guild, int neighbour, DateTimeOffset at)
    {
        if (NeighbourGuilds.LeaveIfFull(db, rules, guild, neighbour))
            return;
        NeighbourGuilds.ReturnAdminRole(db, guild, neighbour);
        NeighbourGuilds.BecomeAdminIfNone(db, guild, neighbour);
        if (random.Next(3) == 0)
            GuildDiamonds.Donate(db, guild, neighbour, random.Next(2, 13), at);
        if (Member.Find(db, neighbour)!.IsAdmin)
            SpendDiamonds(db, rules, Guild.Get(db, guild.Id), neighbour, at);
        if (!WouldTakeTheLead(db, rules, guild) && !(IsAboveAverage(db, guild) && random.Next(2) == 0))
        {
            FightBoss(db, rules, Guild.Get(db, guild.Id), neighbour, at);
            WorkOnQuest(db, rules, Guild.Get(db, guild.Id), neighbour, at);
        }
        if (random.Next(6) == 0)
            talk.StartSmallTalk(db, rules, guild.Id, neighbour, at);
    }

    /// <summary>
    /// Whether one visit could lift a guild of neighbours above a guild of players at the top of the ranking. The neighbours then pause.
    /// One visit can both beat a boss and finish a quest.
    /// </summary>
    static bool WouldTakeTheLead(Connection db, GuildRules rules, Guild guild) =>
        !NeighbourGuilds.HasPlayers(db, guild.Id)
        && db.First($"SELECT id, xp FROM guilds ORDER BY xp DESC, created, id LIMIT 1", row => (Id: row.GetString(0), Xp: row.GetInt64(1))) is var best
        && NeighbourGuilds.HasPlayers(db, best.Id) && guild.Xp + rules.MaxXpOfBoss + rules.XpOfQuest(guild) >= best.Xp;

    /// <summary>Guilds of neighbours above the average do less, so that none gets too far ahead of the others.</summary>
    static bool IsAboveAverage(Connection db, Guild guild) =>
        !NeighbourGuilds.HasPlayers(db, guild.Id) && guild.Xp > db.Value<double>($"SELECT avg(xp) FROM guilds");

    void WorkOnQuest(Connection db, GuildRules rules, Guild guild, int neighbour, DateTimeOffset at)
    {
        var openTasks = GuildQuests.GetQuest(db, rules, guild, guild.Quest).Tasks.Where(task => !task.IsFinished).ToList();
        if (openTasks.Count == 0 || GuildQuests.IsNewcomer(db, rules, guild, neighbour, at))
            return;
        var task = openTasks[random.Next(openTasks.Count)];
        var score = (int)Math.Ceiling(task.RequiredScore * (0.02 + (0.08 * random.NextDouble())));
        GuildQuests.Contribute(db, rules, guild, guild.Quest, neighbour, task.TaskID, score, at);
    }

    /// <summary>Neighbours with a higher index are stronger.</summary>
    void FightBoss(Connection db, GuildRules rules, Guild guild, int neighbour, DateTimeOffset at)
    {
        if (guild.Boss is not null && guild.BossStart <= at.UtcDateTime && random.Next(4) > 0)
            GuildBosses.AddKills(db, rules, guild, neighbour, guild.Fight, random.Next(1, 4 + (-neighbour / 20)), at);
    }

    /// <summary>Boss fights come first, because all members enjoy them; then the cheapest improvement.</summary>
    static void SpendDiamonds(Connection db, GuildRules rules, Guild guild, int admin, DateTimeOffset at)
    {
        var available = rules.Progression.GetAvailableLevels(guild.Purchases, at.UtcDateTime);
        var improvement = available.Find(level => level.ID.Value == GuildImprovements.BossFights) ?? available.MinBy(level => level.Cost);
        if (improvement is not null && improvement.Cost <= guild.Diamonds)
            GuildDiamonds.Buy(db, rules, guild, admin, improvement.FeatureID, at);

        guild = Guild.Get(db, guild.Id);
        if (guild.Purchases.Exists(purchase => purchase.ImprovementId.Value == GuildImprovements.BossFights))
            GuildBosses.Unlock(db, rules, guild, at);
    }

    bool HasNewMessages(Connection db) => db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM messages WHERE id > {lastMessageId} AND player > 0)");

    void Broadcast(List<(string Guild, byte[] Packet)> messages)
    {
        foreach (var (guild, packet) in messages)
            rooms.Broadcast(guild, packet);
    }
}
