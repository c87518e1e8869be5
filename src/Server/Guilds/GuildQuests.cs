using System.Text.Json;
using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// A guild's quests. A contribution counts up to what its task still needs. The one that finishes the current
/// quest starts the next.
/// </summary>
static class GuildQuests
{
    /// <summary>How far a player's clock may be ahead.</summary>
    static readonly TimeSpan clockTolerance = TimeSpan.FromMinutes(1);

    /// <summary>Old quests stay readable, because players first collect the reward of the last one they took part in.</summary>
    public static object Read(Connection db, Guild guild, long quest, DateTimeOffset now)
    {
        ThrowIfNotReached(guild, quest);
        // A quest is stored with its first contribution.
        var (created, isCompleted) = db.First($"SELECT created, is_completed FROM quests WHERE guild = {guild.Id} AND quest = {quest}",
            row => ((long, bool)?)(row.GetInt64(0), row.GetBoolean(1))) ?? (now.ToUnixTimeMilliseconds(), false);
        return new
        {
            guildQuestID = quest,
            createdAt = TimeStamp.Read(created),
            isCompleted,
            taskContributions = db.All(
                $"SELECT task, player, amount FROM contributions WHERE guild = {guild.Id} AND quest = {quest} ORDER BY task, player",
                row => new { taskID = row.GetInt32(0), userID = row.GetString(1), contribution = row.GetInt32(2) }),
        };
    }

    public static void Contribute(Connection db, GuildRules rules, Guild guild, long quest, int player, int taskId, int score, DateTimeOffset now)
    {
        ThrowIfNotReached(guild, quest);
        if (score <= 0 || GetQuest(db, rules, guild, quest).GetTask(taskId) is not { } task)
            throw ApiException.BadRequest("The quest has no such task, or the score isn't above 0.");

        db.Execute($"INSERT OR IGNORE INTO quests(guild, quest, created) VALUES({guild.Id}, {quest}, {now.ToUnixTimeMilliseconds()})");
        if (!task.IsFinished)
        {
            db.Execute($"""
                INSERT INTO contributions(guild, quest, task, player, amount)
                VALUES({guild.Id}, {quest}, {taskId}, {player}, {Math.Min(score, task.RequiredScore - task.CurrentScore)})
                ON CONFLICT DO UPDATE SET amount = amount + excluded.amount
                """);
        }
        CompleteIfFinished(db, rules, guild, quest, player, now);
    }

    /// <summary>
    /// Usually the last contribution has already done this. But a new configuration may need less, so that the quest is finished
    /// without another contribution.
    /// </summary>
    public static void CompleteIfFinished(Connection db, GuildRules rules, Guild guild, long quest, int player, DateTimeOffset now)
    {
        ThrowIfNotReached(guild, quest);
        if (quest != guild.Quest || !GetQuest(db, rules, guild, quest).IsFinished)
            return;
        db.Execute($"UPDATE quests SET is_completed = 1 WHERE guild = {guild.Id} AND quest = {quest}");
        db.Execute($"UPDATE guilds SET quest = quest + 1, xp = xp + {rules.XpOfQuest(guild)} WHERE id = {guild.Id}");
        GuildEvent.Add(db, guild.Id, GuildEventKind.QuestDone, player, amount: 0, now);
    }

    public static GuildQuest<JsonElement> GetQuest(Connection db, GuildRules rules, Guild guild, long quest)
    {
        var progress = new GuildQuestData(quest);
        db.ForEach(
            $"SELECT player, task, amount FROM contributions WHERE guild = {guild.Id} AND quest = {quest}",
            row => progress.IncrementTrackedScore(row.GetString(0), row.GetInt32(1), row.GetInt32(2)));
        return rules.CreateQuest(progress);
    }

    /// <summary>New members have to wait, except in a guild that they founded and in their first guild ever.</summary>
    public static bool IsNewcomer(Connection db, GuildRules rules, Guild guild, int player, DateTimeOffset now)
    {
        var wait = TimeSpan.FromSeconds(rules.Guilds.QuestsConfig.NewMemberQuestParticipationTimeOut) - (now.UtcDateTime - Member.Find(db, player)!.JoinedAt);
        return wait > clockTolerance && guild.Creator != player && db.Value<int>($"SELECT joins FROM players WHERE id = {player}") > 1;
    }

    static void ThrowIfNotReached(Guild guild, long quest)
    {
        if (quest < 1 || quest > guild.Quest)
            throw ApiException.BadRequest("The guild hasn't reached this quest yet.");
    }
}
