using System.Globalization;

namespace Brindlefog.Server;

/// <summary>
/// What neighbours say in the chats of their guilds: comments on events, replies to players, and small talk. A line isn't repeated in
/// a guild before <see cref="repeatInterval"/> is over. Messages come with a delay, as if they were typed.
/// </summary>
sealed class NeighbourTalk(NeighbourLines lines)
{
    static readonly TimeSpan repeatInterval = TimeSpan.FromDays(45);

    readonly PriorityQueue<(string Guild, int Speaker, string Text), DateTimeOffset> scheduled = new();
    readonly Dictionary<string, DateTimeOffset> lastReplies = [];

    /// <summary>The time of the last scheduled message of each guild.</summary>
    readonly Dictionary<string, DateTimeOffset> lastScheduled = [];
    readonly Random random = new();

    public bool IsDue(DateTimeOffset now) => scheduled.TryPeek(out _, out var next) && next <= now;

    /// <summary>Drops all scheduled messages. If the clock was ahead, neighbours would otherwise be silent until that time has come.</summary>
    public void Reset()
    {
        scheduled.Clear();
        lastScheduled.Clear();
        lastReplies.Clear();
    }

    /// <summary>Neighbours comment more often on players than on each other.</summary>
    public void React(Connection db, GuildRules rules, GuildEvent guildEvent)
    {
        var isPlayer = guildEvent.Player > 0;
        var (occasion, chance, maxSpeakers) = guildEvent.Kind switch
        {
            GuildEventKind.Joined => ("welcome", isPlayer ? 1 : 0.4, isPlayer ? 2 : 1),
            GuildEventKind.Donated => ("gift", isPlayer ? 0.8 : 0.12, 1),
            GuildEventKind.Bought => ("bought", 1, 1),
            GuildEventKind.BossDefeated => ("beaten", 1, 2),
            GuildEventKind.QuestDone => ("quest", 1, 2),
            _ => ("fought", isPlayer ? 0 : 0.1, 1),
        };
        if (random.NextDouble() >= chance)
            return;

        // The lines about diamonds and kills are written for more than one.
        if (guildEvent.Kind is GuildEventKind.Donated or GuildEventKind.Fought && guildEvent.Amount < 2)
            return;

        var at = AddRandomDelay(guildEvent.HappenedAt, 20, 90);
        if (guildEvent.Kind == GuildEventKind.Joined && !isPlayer)
            Say(db, guildEvent.Guild, guildEvent.Player, "hello", guildEvent, rules, AddRandomDelay(guildEvent.HappenedAt, 5, 15));
        if (guildEvent.Kind == GuildEventKind.Fought)
            Say(db, guildEvent.Guild, guildEvent.Player, occasion, guildEvent, rules, at);
        else
        {
            foreach (var speaker in GetSpeakers(db, guildEvent.Guild, guildEvent.Player).Take(random.Next(1, maxSpeakers + 1)))
            {
                Say(db, guildEvent.Guild, speaker, occasion, guildEvent, rules, at);
                at = AddRandomDelay(at, 20, 120);
            }
        }
    }

    /// <summary>Starts a dialogue, or says a single line.</summary>
    public void StartSmallTalk(Connection db, GuildRules rules, string guild, int speaker, DateTimeOffset at)
    {
        if (random.Next(3) > 0 || !TryStartDialogue(db, guild, speaker, at))
            Say(db, guild, speaker, "idle", guildEvent: null, rules, at);
    }

    /// <summary>Answers a player, but not more than once a minute, and not while players talk with each other.</summary>
    public void Reply(Connection db, GuildRules rules, string guild, int player, string text, DateTimeOffset now)
    {
        // Messages further in the future come from a clock that was ahead. If they counted, neighbours would be silent until that time has come.
        var arePlayersTalking = db.Value<int>($"""
            SELECT count(DISTINCT player) FROM messages WHERE guild = {guild} AND player > 0
                AND sent BETWEEN {now.AddMinutes(-10).ToUnixTimeMilliseconds()} AND {now.AddMinutes(10).ToUnixTimeMilliseconds()}
            """) > 1;
        if (arePlayersTalking || now - lastReplies.GetValueOrDefault(guild) < TimeSpan.FromMinutes(1))
            return;

        if (GetSpeakers(db, guild, player) is not [var speaker, ..])
            return;

        lastReplies[guild] = now;
        var at = AddRandomDelay(now, 4, 20);
        // Only fills the placeholders of the line, such as the player's name.
        var placeholders = new GuildEvent(guild, GuildEventKind.Joined, player, Amount: 0, now);
        if (!TrySayOneOf(db, guild, speaker, lines.Replies[FindTopic(text)], placeholders, rules, at))
            Say(db, guild, speaker, "idle", guildEvent: null, rules, at);
    }

    /// <summary>Stores and returns the messages that are due. Drops those of neighbours who have left the guild.</summary>
    public List<(string Guild, byte[] Packet)> StoreDueMessages(Connection db, DateTimeOffset now)
    {
        var messages = new List<(string, byte[])>();
        while (scheduled.TryPeek(out var next, out var at) && at <= now)
        {
            scheduled.Dequeue();
            if (Member.Find(db, next.Speaker)?.Guild != next.Guild)
                continue;
            messages.Add((next.Guild, ChatMessages.CreatePacket(db, ChatMessages.Add(db, next.Guild, next.Speaker, next.Text, at))));
            db.Execute($"UPDATE players SET seen = max(seen, {at.ToUnixTimeMilliseconds()}) WHERE id = {next.Speaker}");
        }
        return messages;
    }

    bool TryStartDialogue(Connection db, string guild, int speaker, DateTimeOffset at)
    {
        var others = GetSpeakers(db, guild, speaker);
        var dialogue = Shuffle(lines.Dialogues).FirstOrDefault(dialogue =>
            dialogue.DistinctBy(line => line.Speaker).Count() <= others.Count + 1 && IsFresh(db, guild, dialogue[0].Text));
        if (dialogue is null)
            return false;

        RecordAsSaid(db, guild, dialogue[0].Text, at);
        var cast = dialogue.Select(line => line.Speaker).Distinct().Zip(others.Prepend(speaker)).ToDictionary();
        foreach (var (letter, text) in dialogue)
            Schedule(guild, cast[letter], text, at);
        return true;
    }

    void Say(Connection db, string guild, int speaker, string occasion, GuildEvent? guildEvent, GuildRules rules, DateTimeOffset at) =>
        TrySayOneOf(db, guild, speaker, lines.Of(PlayerName.Of(db, speaker), occasion), guildEvent, rules, at);

    /// <returns>False if all lines have been said recently.</returns>
    bool TrySayOneOf(Connection db, string guild, int speaker, IEnumerable<string> options, GuildEvent? guildEvent, GuildRules rules, DateTimeOffset at)
    {
        if (Shuffle(options).FirstOrDefault(line => IsFresh(db, guild, line)) is not { } line)
            return false;
        RecordAsSaid(db, guild, line, at);
        var text = line;
        if (guildEvent is not null)
        {
            // The event of a beaten boss names that boss. Otherwise the guild's current boss is meant.
            var bossId = guildEvent.Kind == GuildEventKind.BossDefeated ? guildEvent.Amount : Guild.Find(db, guild)?.Boss;
            text = line.Replace("{n}", guildEvent.Amount.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal)
                .Replace("{boss}", rules.Bosses.Bosses.Find(boss => boss.Id == bossId)?.Name ?? "the boss", StringComparison.Ordinal)
                .Replace("{name}", PlayerName.Of(db, guildEvent.Player), StringComparison.Ordinal);
        }
        Schedule(guild, speaker, text, at);
        return true;
    }

    /// <summary>Delays a message until the previous ones have been said, so that it doesn't interrupt a dialogue.</summary>
    void Schedule(string guild, int speaker, string text, DateTimeOffset at)
    {
        if (lastScheduled.TryGetValue(guild, out var until) && until >= at)
            at = AddRandomDelay(until, 8, 45);
        lastScheduled[guild] = at;
        scheduled.Enqueue((guild, speaker, text), at);
    }

    /// <summary>All neighbours of a guild except one, in random order.</summary>
    List<int> GetSpeakers(Connection db, string guild, int except) =>
        Shuffle(db.All($"SELECT player FROM members WHERE guild = {guild} AND player < 0 AND player <> {except}", row => row.GetInt32(0)));

    List<T> Shuffle<T>(IEnumerable<T> all)
    {
        var shuffled = all.ToArray();
        random.Shuffle(shuffled);
        return [.. shuffled];
    }

    DateTimeOffset AddRandomDelay(DateTimeOffset time, int minSeconds, int maxSeconds) => time.AddSeconds(random.Next(minSeconds, maxSeconds));

    static string FindTopic(string text)
    {
        var words = text.ToLowerInvariant().Split([' ', ',', '.', '!', '?'], StringSplitOptions.RemoveEmptyEntries);
        if (words.Take(2).Any(word => word is "hi" or "hello" or "hey" or "hallo" or "morning" or "evening"))
            return "greeting";
        if (words.Any(word => word.StartsWith("thank", StringComparison.Ordinal) || word == "thx"))
            return "thanks";
        if (text.Contains('?'))
            return "question";
        return words.Contains("boss") ? "boss" : words.Contains("quest") ? "quest" : "other";
    }

    /// <summary>Whether no neighbour has said this in the guild recently.</summary>
    static bool IsFresh(Connection db, string guild, string line) => !db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM spoken WHERE guild = {guild} AND line = {line})");

    static void RecordAsSaid(Connection db, string guild, string line, DateTimeOffset now)
    {
        db.Execute($"DELETE FROM spoken WHERE guild = {guild} AND said < {(now - repeatInterval).ToUnixTimeMilliseconds()}");
        db.Execute($"INSERT INTO spoken(guild, line, said) VALUES({guild}, {line}, {now.ToUnixTimeMilliseconds()})");
    }
}
