/*
 * Tests the rules of the mines without any screen: production over time, unlocking, collecting,
 * workers, upgrades and the repair of saved data. Most of the numbers come from a changed
 * configuration in which the first mine makes one unit an hour, so hours and units can be read as
 * the same figure. Open supplies a game with unlocked mines and a chosen amount in the first one,
 * and time passes only when a test calls Update. Restarting a game or loading a handwritten save
 * shows what survives.
 */
using System.Text.Json.Nodes;

namespace Brindlefog.Tests;

public class DungeonTests
{
    const double Day = 24 * 3600;
    const int Tonka = 18;

    /// <summary>
    /// Shared by the tests of this class, so none may change it. "p" is the number of seconds per
    /// unit and "s" the storage size. Of the prices for the first kind of upgrade, the 59 after the
    /// first are removed, and slots go from 10 to 100 shards.
    /// </summary>
    static readonly ConfigData config = ShippedConfiguration.Load(json =>
    {
        var dungeon = json["dungeon"]!;
        dungeon["buildings"]![0]!["progression"] = JsonNode.Parse("""[ { "p": 3600, "s": 200.9 }, { "p": 1800, "s": 300 }, { "p": 900, "s": 400 } ]""");
        dungeon["costs"]![0]!["costs"]!.AsArray().RemoveRange(1, 59);
        dungeon["slots"]!["maxPossibleSlotShardAmount"] = 100;
        dungeon["slots"]!["minPossibleSlotCardAmount"] = 10;
    });

    /// <summary>
    /// Unlocking fills the storage, and a size of 200.9 holds 200 whole units. They are collected
    /// first, so that the update leaves exactly the wanted amount: Open(150) runs 150 hours at one
    /// unit each. Amounts above 200 would be cut off.
    /// </summary>
    static TestGame Open(int amount = 0)
    {
        var game = new TestGame(config: config);
        game.Features.Dungeon.ForcedUnlock();
        var mine = Mine(game);
        Assert.Equal(200, mine.Collect());
        mine.Update(amount * 3600.0);
        return game;
    }

    static Building Mine(TestGame game) => game.Features.Dungeon.Buildings[0];

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, 30)]
    [InlineData(150, 30)]
    [InlineData(150, 144)]
    [InlineData(190, 144)]
    public void Many_short_updates_produce_as_much_as_a_single_long_one(int stored, int framesPerSecond)
    {
        var (asleep, awake) = (Mine(Open(stored)), Mine(Open(stored)));
        asleep.Update(Day);
        // At 144 frames a second this makes over 12 million updates, so rounding errors add up and
        // the comparison with the single update allows two decimals less. Starting at 190, both
        // must stop at 200 and not reach 214.
        for (var i = 0; i < Day * framesPerSecond; i++)
            awake.Update(1.0 / framesPerSecond);
        Assert.Equal(Math.Min(stored + 24, 200), asleep.Amount, 6);
        Assert.Equal(asleep.Amount, awake.Amount, 4);
    }

    [Fact]
    public void Won_fights_unlock_the_mines_one_by_one_with_full_storages()
    {
        var game = new TestGame(config: config);
        var dungeon = game.Features.Dungeon;
        var unlockEvents = 0;
        Mine(game).OnUnlock += () => unlockEvents++;
        // The first mine needs 14 won fights. After 13 it is still locked, and a whole day must
        // produce nothing.
        dungeon.IncreaseUnlockProgressForAllBuildings(13);
        game.Features.Update(Day);
        Assert.Equal((false, 1, 0.0, false), (Mine(game).IsUnlocked, Mine(game).RemainingUnlocks, Mine(game).Amount, dungeon.IsStorageFullOnAnyBuilding));
        dungeon.IncreaseUnlockProgressForAllBuildings(1);
        // The 15th fight comes after the unlocking and must not raise the event a second time.
        dungeon.IncreaseUnlockProgressForAllBuildings(1);
        game.Features.Update(1);
        Assert.Equal((true, 1, 200.0, true), (Mine(game).IsNew, unlockEvents, Mine(game).Amount, dungeon.IsStorageFullOnAnyBuilding));
        Assert.Single(dungeon.Buildings, building => building.IsUnlocked);
    }

    [Fact]
    public void Saves_from_before_the_mines_existed_have_them_unlocked_according_to_their_stage()
    {
        // This game uses the shipped configuration. Its mines were never unlocked, so the states
        // after the restart are worked out from the raid stage alone.
        var old = new TestGame();
        // Skipped stages don't count as won fights for the mines, just as nothing counted before they existed.
        old.Features.Raids.MainRaid.SkipTo(50);
        Assert.Equal([true, false, true, false, false, true], old.Restart().Features.Dungeon.Buildings.Select(building => building.IsUnlocked));
    }

    [Fact]
    public void Collecting_takes_only_whole_units_and_leaves_the_fraction()
    {
        var mine = Mine(Open());
        // 57.75 hours give 57.75 units. Collecting pays 57 and keeps .75, and a second attempt
        // pays 0 because less than one unit is there.
        mine.Update(57.75 * 3600);
        Assert.Equal(57, mine.Collect());
        Assert.Equal(.75, mine.Amount, 6);
        Assert.Equal(0, mine.Collect());
    }

    [Theory]
    [InlineData(40, 1.5 * .4)]
    [InlineData(100, 1.5)]
    [InlineData(250, 1.5)]
    public void Production_grows_with_the_shards_of_the_working_minion_up_to_a_limit(int shards, double shardBonus)
    {
        const double Hours = 10, BonusOfAnyMinion = .5;
        var game = Open();
        var minion = game.Gain(Tonka, shards);
        Assert.Equal(Rarity.Common, minion.Rarity);
        var slot = Mine(game).Slots[0];
        slot.IsUnlocked = true;
        // Raises the limit from 10 to 250 shards, beyond the configured 100, so that even the
        // largest minion is accepted and the cap on the bonus can be seen.
        slot.Upgrade(240);
        slot.UpdateSlotAvatar(minion);
        Mine(game).Update(Hours * 3600);
        // With 40 shards the bonus is 40/100 of 1.5, which is .6, so ten hours give 10 * (1 + .5 +
        // .6) = 21 units. With 100 or 250 shards they give 30.
        Assert.Equal(Hours * (1 + BonusOfAnyMinion + shardBonus), Mine(game).Amount, 6);
    }

    [Fact]
    public void A_minion_that_works_in_a_mine_has_no_other_job_even_after_a_restart()
    {
        var game = Open();
        var (worker, other, big) = (game.Gain(Tonka, 5), game.Gain(3, 5), game.Gain(0, 11));
        game.Avatars.AddToActiveSquad(worker);
        var (first, second) = (Mine(game).Slots[0], Mine(game).Slots[1]);
        first.UpdateSlotAvatar(worker);
        Assert.Empty(game.Avatars.RaidAvatars);
        // Two refusals in a row: the worker already has a job, and the big minion has 11 shards
        // where a new slot takes 10.
        second.UpdateSlotAvatar(worker);
        second.UpdateSlotAvatar(big);
        Assert.False(second.HasMinion);

        var later = game.Restart();
        Assert.Equal([false, true, true], later.Avatars.AllAvatars.Select(avatar => avatar.IsAvailable));
        var slot = Mine(later).Slots[0];
        Assert.Equal(worker.Id, slot.SlotAvatar!.Id);
        // Giving the slot to another minion must also free the previous one, which the next line
        // reads from the flags. The restarted game has its own minion objects, so they are found
        // by id.
        slot.UpdateSlotAvatar(later.Avatars.AllAvatars.First(avatar => avatar.Id == other.Id));
        Assert.Equal([true, false, true], later.Avatars.AllAvatars.Select(avatar => avatar.IsAvailable));
        slot.RemoveSlotAvatar();
        Assert.All(later.Avatars.AllAvatars, avatar => Assert.True(avatar.IsAvailable));
    }

    [Fact]
    public void Upgrades_without_a_configured_price_are_not_available()
    {
        var mine = Mine(Open());
        Assert.False(mine.MaxProductionLevelReached);
        // The configuration has three production levels but a price for just the first upgrade, so
        // the mine counts as fully upgraded after one step.
        mine.UpgradeProduction(1);
        Assert.True(mine.MaxProductionLevelReached);
        var slot = mine.Slots[0];
        // The limits of 10 and 100 shards leave 90 upgrades.
        Assert.Equal(90, slot.RemainingUpgrades);
        slot.Upgrade(90);
        Assert.False(slot.IsSlotUpgradeable);
    }

    [Fact]
    public void Mines_saved_by_another_version_are_corrected_and_unknown_ones_are_kept()
    {
        var save = JsonSerializer.Default.Deserialize<SaveData>("""
            { "dungeon": { "buildings": [
                { "id": "old", "configId": 77, "amount": 5 },
                { "configId": 2, "unlocks": 28, "amount": 7.5, "productionLevel": 3, "filter": null, "avatarsInSlots": [ { "avatarId": "gone", "isUnlocked": true, "level": 4 } ] },
                { "configId": 0, "unlocks": 99, "amount": 1e30, "storageLevel": 1000, "avatarsInSlots": null } ] } }
            """)!;
        var game = new TestGame(save, config);
        var buildings = game.Features.Dungeon.Buildings;
        // Saved mines keep their order and missing ones are added behind them. The unknown 77 is
        // not among the playable mines.
        Assert.Equal([2, 0, 1, 3, 4, 5], buildings.Select(building => building.ConfigId));
        Assert.Equal((7.5, 3, 3), (buildings[0].Amount, buildings[0].Level, buildings[0].Slots.Count));
        // The slot stays taken although its minion no longer exists, and level 4 gives 10 + 4 = 14
        // shards. The two slots missing from the save are filled in.
        Assert.Equal((true, true, 14), (buildings[0].Slots[0].IsUnlocked, buildings[0].Slots[0].HasMinion, buildings[0].Slots[0].MaxCards));
        // The excessive level and amount are both cut to the last configured storage size, 400.
        Assert.Equal((400.0, true), (buildings[1].Amount, buildings[1].MaxStorageLevelReached));
        // Producing with a lost minion in a slot must not fail, and the unknown mine must still be
        // in the save afterwards.
        game.Features.Update(Day);
        Assert.Equal(["old"], game.Save.Clone().Dungeon.Buildings.Where(building => building.ConfigId == 77).Select(building => building.Id));
    }

    [Theory]
    [InlineData(.05, "50 ms")]
    [InlineData(2.4375, "2.44 s")]
    [InlineData(48, "48 s")]
    [InlineData(60, "1 min")]
    [InlineData(5400, "1.5 h")]
    public void Production_times_are_shown_in_a_suitable_unit(double seconds, string text) =>
        Assert.Equal(text, Building.GetProductionCooldownString(seconds));
}
