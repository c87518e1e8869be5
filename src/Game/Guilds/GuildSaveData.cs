using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Guild data of the player that the server doesn't store.</summary>
public sealed class GuildSaveData
{
    /// <summary>How many guilds the player has founded or joined.</summary>
    [JsonPropertyName("guildJoinedCounter")] public int GuildJoinedCounter { get; set; }

    /// <summary>The player's guild as last known; null for none.</summary>
    [JsonPropertyName("guildID")] public string? GuildID { get; set; }

    /// <summary>Whether the player was kicked out of the guild and hasn't been told yet.</summary>
    [JsonPropertyName("thrownOut")] public bool WasKicked { get; set; }

    /// <summary>Every quest that the player could work on. Those of former guilds stay, so that a player who rejoins one can't collect a reward twice.</summary>
    [JsonPropertyName("questSaveData")] public List<GuildQuestSaveData> Quests { get; private set; } = [];

    [JsonPropertyName("guildBossSaveData")] public GuildBossSaveData Boss { get; private set; } = new();

    /// <summary>Requests that the server hasn't answered yet.</summary>
    [JsonPropertyName("requests")] public List<IdempotentRequest> Requests { get; private set; } = [];

    /// <summary>Progress on the quest that hasn't been sent yet.</summary>
    [JsonPropertyName("work")] public List<QuestContribution> UnsentContributions { get; private set; } = [];

    /// <summary>Raised once for each quest, as soon as the player can work on it. It needs no contribution.</summary>
    public event Action? OnParticipateInGuildQuest;

    public bool HasParticipatedInAnyQuest => Quests.Count > 0;

    /// <summary>Only counts quests of this guild.</summary>
    public bool HasParticipatedInAnyGuildQuest(string guildId) => Quests.Exists(quest => quest.GuildID == guildId);

    /// <summary>0 if there is none.</summary>
    public long GetLastParticipatedQuestID(string guildId) =>
        Quests.Where(quest => quest.GuildID == guildId).Select(quest => quest.QuestID).DefaultIfEmpty().Max();

    public void MarkQuestParticipation(string guildId, long questId)
    {
        if (Find(guildId, questId) is not null)
            return;
        FindOrAdd(guildId, questId);
        SafeInvoker.Run(OnParticipateInGuildQuest, nameof(OnParticipateInGuildQuest));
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
        if (Find(guildId, questId) is { } existing)
            return existing;
        var quest = new GuildQuestSaveData { GuildID = guildId, QuestID = questId };
        Quests.Add(quest);
        return quest;
    }

    public sealed class GuildBossSaveData
    {
        /// <summary>The last interval whose tickets the player has received, counted from the game's release.</summary>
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
