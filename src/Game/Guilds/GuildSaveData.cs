using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What the server doesn't know of the player's life in guilds.</summary>
public sealed class GuildSaveData
{
    /// <summary>How many guilds the player has founded or joined.</summary>
    [JsonPropertyName("guildJoinedCounter")] public int GuildJoinedCounter { get; set; }

    /// <summary>The last one that was counted.</summary>
    [JsonPropertyName("guildID")] public string? GuildID { get; set; }

    /// <summary>The last one has thrown the player out, who doesn't know it yet.</summary>
    [JsonPropertyName("thrownOut")] public bool IsThrownOut { get; set; }

    /// <summary>Of all guilds the player was ever in: nobody collects a reward again by coming back.</summary>
    [JsonPropertyName("questSaveData")] public List<GuildQuestSaveData> Quests { get; private set; } = [];

    [JsonPropertyName("guildBossSaveData")] public GuildBossSaveData Boss { get; private set; } = new();

    /// <summary>What the player has done and the server hasn't answered yet.</summary>
    [JsonPropertyName("requests")] public List<KeptRequest> Requests { get; private set; } = [];

    /// <summary>What the player has done for the quest and hasn't told the server yet.</summary>
    [JsonPropertyName("work")] public List<GuildWork> Work { get; private set; } = [];

    /// <summary>The player takes part in a quest for the first time.</summary>
    public event Action? OnParticipateInGuildQuest;

    public bool HasParticipatedInAnyQuest => Quests.Count > 0;

    public bool HasParticipatedInAnyGuildQuest(string guildId) => Quests.Exists(quest => quest.GuildID == guildId);

    /// <summary>0 without one.</summary>
    public long GetLastParticipatedQuestID(string guildId) =>
        Quests.Where(quest => quest.GuildID == guildId).Select(quest => quest.QuestID).DefaultIfEmpty().Max();

    public void MarkQuestParticipation(string guildId, long questId)
    {
        if (Find(guildId, questId) is not null)
            return;
        FindOrAdd(guildId, questId);
        Guard.Run(OnParticipateInGuildQuest, nameof(OnParticipateInGuildQuest));
    }

    public bool HasCollectedQuest(string guildId, long questId) => Find(guildId, questId) is { HasCollectedQuest: true };

    public void MarkQuestAsCollected(string guildId, long questId) => FindOrAdd(guildId, questId).HasCollectedQuest = true;

    public bool HasCollectedQuestTask(string guildId, long questId, int taskId) => Find(guildId, questId)?.CollectedTasks.Contains(taskId) == true;

    public void MarkTaskAsCollected(string guildId, long questId, int taskId)
    {
        var collected = FindOrAdd(guildId, questId).CollectedTasks;
        if (!collected.Contains(taskId))
            collected.Add(taskId);
    }

    GuildQuestSaveData? Find(string guildId, long questId) => Quests.Find(quest => quest.GuildID == guildId && quest.QuestID == questId);

    GuildQuestSaveData FindOrAdd(string guildId, long questId)
    {
        if (Find(guildId, questId) is { } known)
            return known;
        var added = new GuildQuestSaveData { GuildID = guildId, QuestID = questId };
        Quests.Add(added);
        return added;
    }

    public sealed class GuildBossSaveData
    {
        /// <summary>The stretch of time for which the player has got tickets.</summary>
        [JsonPropertyName("ltt")] public int LastTicketIndex { get; set; }

        [JsonPropertyName("ticket")] public FightTicket.Data Ticket { get; private set; } = new();
    }

    public sealed class GuildQuestSaveData
    {
        [JsonPropertyName("gid")] public string GuildID { get; init; } = "";

        [JsonPropertyName("qid")] public long QuestID { get; init; }

        [JsonPropertyName("rew")] public bool HasCollectedQuest { get; set; }

        [JsonPropertyName("col")] public List<int> CollectedTasks { get; private set; } = [];
    }
}
