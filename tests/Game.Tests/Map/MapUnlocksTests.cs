/*
 * Checks when map buildings open as the raid advances and which events announce it. Both tests
 * drive the shared raid with SkipTo and read the result from a MapUnlocks that listens to it. What
 * differs is whether the object exists before or after the stages are passed.
 */
namespace Brindlefog.Tests;

public class MapUnlocksTests
{
    static readonly MapConfig config = new() { UnlockLevelTrainer = 1, UnlockLevelDungeon = 4, UnlockLevelDailySpin = 4, UnlockLevelArena = 6, UnlockLevelShop = 6 };

    readonly Raid raid = new TestGame().Features.Raids.MainRaid;

    [Fact]
    public void Buildings_unlock_permanently_at_their_stage_and_raise_one_event_each()
    {
        // The shop shares level 6 with the arena but is disabled here, so passing that level must
        // raise one event, not two.
        var unlocks = new MapUnlocks(raid, config, disabled: new HashSet<MapBuilding> { MapBuilding.Shop });
        var events = new List<string>();
        // Each entry records the flags at the moment of the event. Two buildings open at level 4,
        // and "dungeon " before "dungeon spin " proves that they open one after the other.
        unlocks.OnUnlockedSomething += () => events.Add(
            string.Concat(unlocks.IsDungeonUnlocked ? "dungeon " : "", unlocks.IsDailySpinUnlocked ? "spin " : "", unlocks.IsArenaUnlocked ? "arena" : ""));

        raid.SkipTo(3);
        Assert.Equal((true, false), (unlocks.IsTrainerUnlocked, unlocks.IsBuildingUnlocked(MapBuilding.Dungeon)));
        events.Clear();

        raid.SkipTo(4);
        Assert.Equal(["dungeon ", "dungeon spin "], events);

        raid.SkipTo(20);
        Assert.Equal("dungeon spin arena", events[^1]);
        Assert.True(unlocks.IsBuildingUnlocked(MapBuilding.Arena_Leaderboard));
        Assert.False(unlocks.IsShopUnlocked || unlocks.IsBuildingUnlocked(MapBuilding.Shop));
        Assert.Equal(3, events.Count);

        raid.Reset();
        Assert.True(unlocks.IsArenaUnlocked);
        // The text counts from one: level 4 in the configuration reads "Stage 5".
        Assert.Equal("Stage 5", unlocks.GetUnlockMessage(MapBuilding.DailySpin, shortened: true));
    }

    [Fact]
    public void Buildings_that_were_already_unlocked_in_the_save_raise_no_event()
    {
        raid.SkipTo(10);
        var unlocks = new MapUnlocks(raid, config);
        Assert.True(unlocks.IsArenaUnlocked);
        unlocks.OnUnlockedSomething += () => Assert.Fail("Nothing has opened.");
        raid.SkipTo(11);
    }
}
