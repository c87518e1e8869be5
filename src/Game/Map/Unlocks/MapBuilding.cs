namespace Brindlefog;

/// <summary>The places that open one after the other. Their names in small letters are part of text keys.</summary>
public enum MapBuilding
{
    MainRaid,
    EventRaid,
    EventRaid_Leaderboard,
    Trainer,
    Dungeon,
    Reset,
    Shop,
    DailySpin,
    DailyQuest,
    WeeklyQuest,
    Tavern,
    Arena,
    Arena_Leaderboard,
    Guild,
    Guild_Leaderboard,
    Archive,
    Replicator,
}
