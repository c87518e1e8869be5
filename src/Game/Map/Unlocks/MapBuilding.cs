namespace Brindlefog;

/// <summary>Everything on the map that can be unlocked. The names in lower case are part of localization keys and picture names.</summary>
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
