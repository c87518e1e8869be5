namespace Brindlefog.Balance;

/// <summary>Records what a player sees, gets or reaches for the first time on each day of play.</summary>
public sealed class Firsts
{
    /// <summary>Stages of the main road with the same kind of enemies.</summary>
    const int ChapterLength = 10;

    readonly HashSet<string> seen = [];

    /// <summary>What was new on each day of play.</summary>
    public List<IReadOnlyList<string>> Days { get; } = [];

    /// <summary>Days in a row without anything new, counted from 1, longest first.</summary>
    public IEnumerable<(int First, int Last)> Droughts
    {
        get
        {
            var daysWithNews = Days.Index().Where(day => day.Item.Count > 0).Select(day => day.Index + 1);
            return daysWithNews.Prepend(0).Zip(daysWithNews.Append(Days.Count + 1), (previous, next) => (First: previous + 1, Last: next - 1))
                .Where(drought => drought.Last >= drought.First).OrderByDescending(drought => drought.Last - drought.First);
        }
    }

    /// <summary>Call this after each day of play.</summary>
    public void CloseDay(Player player) => Days.Add([.. FindAll(player).Where(seen.Add)]);

    /// <summary>Everything that the player has seen, got or reached so far.</summary>
    static IEnumerable<string> FindAll(Player player)
    {
        var features = player.Game;
        var minions = player.Minions.AllAvatars.Where(minion => minion.IsRecruitable).ToList();
        return
        [
            .. Enum<MapBuilding>.Values.Where(features.MapUnlocks.IsBuildingUnlocked).Select(building => $"{building}"),
            .. features.Dungeon.Buildings.Where(room => room.IsUnlocked).Select(room => $"room of {room.Product}"),
            .. features.Dungeon.Buildings.SelectMany(room =>
                room.Slots.Index().Where(slot => slot.Item.IsUnlocked).Select(slot => $"slot {slot.Index + 1} for {room.Product}")),
            .. features.Dungeon.Buildings.Where(room => room is { MaxProductionLevelReached: true, MaxStorageLevelReached: true })
                .Select(room => $"all levels for {room.Product}"),
            .. features.Replicator.Slots.Index().Where(slot => slot.Item.IsUnlocked).Select(slot => $"replicator slot {slot.Index + 1}"),
            .. minions.Select(minion => minion.Name),
            .. minions.SelectMany(minion => Enumerable.Range(1, minion.EvolutionLevel).Select(step => $"{minion.Name} evolved {step}")),
            .. features.Achievements.All.Where(achievement => achievement.IsClaimed)
                .Select(achievement => achievement.UniqueId.Replace("achievement_", "medal ", StringComparison.Ordinal)),
            .. features.Archive.Collections.Where(family => family.Claimable || family.Claimed).Select(family => $"family {family.Name}"),
            .. Enumerable.Range(0, player.League + 1).Where(_ => features.MapUnlocks.IsArenaUnlocked)
                .Select(league => $"league {Arena.GetLeagueDisplayNumber(league)}"),
            .. Enumerable.Range(1, player.Raid.MaxStageIndex / ChapterLength).Select(chapter => $"stage {chapter * ChapterLength}"),
            .. Enumerable.Range(0, features.Reset.BuildingStage + 1).Select(look => $"look {look + 1} of the altar"),
        ];
    }
}
