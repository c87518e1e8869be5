/*
 * Runs saves through loading, cloning and writing, and compares what the game then shows with what
 * the save still holds. Most tests deserialize JSON or build records, hand them to a TestGame and
 * read the results from its Avatars, Artefacts and Currencies. The loading step has to tolerate
 * unknown ids, nulls and extreme numbers, and it may correct a value but must not drop a
 * possession. The last test builds Features directly and walks the whole JSON tree, so a lost
 * value is reported with its path.
 */
using System.Text.Json.Nodes;

namespace Brindlefog.Tests;

/// <summary>What a saved game may hold after years of updates, moves and mishaps.</summary>
public class SaveCompatibilityTests
{
    /// <summary>
    /// Reads the text with the game's own serializer, so property names and converters are those of
    /// real saves. The JSON literal null would not fail here: TestGame replaces a missing save with
    /// a new one.
    /// </summary>
    static TestGame Load(string save) => new(JsonSerializer.Default.Deserialize<SaveData>(save)!);

    [Fact]
    public void A_save_is_unchanged_after_writing_and_loading_it()
    {
        // The save is filled by playing first, because an empty one would compare equal even if
        // lists or nested records got lost on the way.
        var game = new TestGame();
        game.Gain(3, 30).Evolve(1);
        game.Avatars.AddToActiveSquad(game.Avatars.AllAvatars[0]);
        game.Avatars.AllAvatars[0].EvolutionSpecial.SelectEvolutionSpecial1(1);
        game.Artefacts.GainArtefact(game.Artefacts.GenerateRandomArtefact(1)!);
        game.Rewards.Enqueue(new RewardConfig
        {
            AvatarBoni = { new(Rarity.All, AvatarFaction.All, AvatarType.All, 1) },
            EvolutionStoneBoni = { new(EvolutionStoneType.All, 1) },
        });
        // The text is taken before Restart, which clones the save and builds new Features from the
        // clone. Equality therefore covers the cloning as well as anything that starting a game
        // changes in its save.
        var text = JsonSerializer.Default.Serialize(game.Save);
        Assert.Equal(text, JsonSerializer.Default.Serialize(game.Restart().Save));
    }

    [Fact]
    public void An_unknown_minion_is_hidden_but_stays_in_the_save()
    {
        // Shard id 12345 has no minion in the shipped configuration, while 3 has one. Both are
        // also members of a squad, so the squad has to skip the unknown one too.
        var game = Load("""
            { "avatars": { "avatars": [
                { "id": "gone", "shardId": 12345, "shards": 9, "evolutionLevel": 1 },
                { "id": "here", "shardId": 3, "shards": 5 } ] },
              "groups": { "groups": [ { "members": [
                { "avatarID": "gone", "placement": 1 },
                { "avatarID": "here", "placement": 2 } ] } ] } }
            """);
        Assert.Equal("here", Assert.Single(game.Avatars.AllAvatars).Id);
        Assert.Equal("here", Assert.Single(game.Avatars.RaidAvatars).Id);
        // The order is compared as well: the hidden record must still stand before the visible one
        // in a copy of the save.
        Assert.Equal(["gone", "here"], game.Save.Clone().Avatars.Avatars.Select(avatar => avatar.Id));
        // Gaining more shards of the unknown minion must neither throw nor make it appear in the
        // list.
        game.Avatars.GainSpecificShard(12345, 5);
        Assert.Single(game.Avatars.AllAvatars);
    }

    [Fact]
    public void Out_of_range_numbers_in_a_save_are_clamped()
    {
        // Numbers lie on both sides of their ranges, some near the limits of int and long, so that
        // arithmetic done before clamping would overflow. The groups record has indices but no
        // groups.
        var game = Load("""
            { "avatars": { "filter": null, "avatars": [ {
                "shardId": 3, "evolutionLevel": 7, "attackUpgradeLevel": 9999, "speedUpgradeLevel": -4, "unlockedArtefactSlots": 77,
                "evolutionSpecials": [
                  { "special": 40, "evolution": 0, "level": 3 },
                  { "special": 0, "evolution": 1, "level": 2000000000 } ] } ] },
              "groups": { "raidGroupIndex": -3, "pvpGroupIndex": 2000000000 },
              "currency": { "gold": 9223372036854775807 } }
            """);
        var avatar = Assert.Single(game.Avatars.AllAvatars);
        // Evolution level 7 becomes 2, 77 artefact slots become 3 and speed level -4 becomes 0.
        Assert.Equal((2, 3, 0), (avatar.EvolutionLevel, avatar.UnlockedArtefactSlots, avatar.SpeedUpgradeLevel));
        // A stat that wrapped round to a negative number because of attack level 9999 would fail
        // here.
        Assert.True(avatar.HealthValueAtCurrentLevel > 0 && avatar.AttackActionAtNextLevel.Value > 0);
        Assert.True(avatar.MaxAttackUpgradeLevelReached);
        // The unknown special 40 has no next level, so the result is null. Special 0 is known, and
        // even its level of 2000000000 must give a positive value.
        Assert.Null(avatar.EvolutionSpecial.EvolutionSpecial1AtNextLevel);
        Assert.True(avatar.EvolutionSpecial.EvolutionSpecial2AtNextLevel!.Value > 0);
        // Raid index -3 moves up to 0 and PvP index 2000000000 down to 3. That squad is not in the
        // save, so it has to read as empty instead of throwing.
        Assert.Equal((0, 3, 0), (game.Avatars.RaidSquadIndex, game.Avatars.PvPSquadIndex, game.Avatars.PvPAvatars.Count()));
        // The null filter is replaced by one that sorts by usability, and the largest possible
        // long comes down to the largest balance.
        Assert.Equal((SortType.Usability, Currencies.MaxBalance), (game.Avatars.FilterData.SortType, game.Currencies.Gold));
    }

    [Fact]
    public void A_minion_with_too_many_artefacts_keeps_three_and_the_rest_go_to_the_inventory()
    {
        var save = new SaveData();
        var record = AvatarGenerator.GenerateNew(3, 5);
        // The numbered ids a0 to a999 make the order visible, so the test can tell which artefacts
        // stayed and which moved.
        record.Artefacts.AddRange(Enumerable.Range(0, 1000).Select(
            i => new ArtefactData($"a{i}", "a;b;c;d", 0, Rarity.Common, 1, 1, 1, 1, 1)));
        save.Avatars.AddData(record);
        // The record is loaded twice, by the constructor and again by Restart. Moving the surplus
        // must be written to the save and must not repeat: 3 worn and 997 stored still add up to
        // 1000.
        var game = new TestGame(save.Clone()).Restart();

        Assert.Equal(["a0", "a1", "a2"], game.Avatars.AllAvatars[0].Artefacts.Select(artefact => artefact.Id));
        Assert.Equal((3, 997), (game.Avatars.AllAvatars[0].UnlockedArtefactSlots, game.Artefacts.ArtefactCount));
        // The surplus keeps its order, so the first artefact after the three kept ones leads the
        // inventory.
        Assert.Equal("a3", game.Artefacts.AllArtefacts[0].Id);
    }

    /// <summary>Prices, slots and durations change with every release. What a player owns, has bought or has begun must stay.</summary>
    [Fact]
    public void An_older_save_keeps_all_progress_after_the_configuration_has_changed()
    {
        const string save = """
            { "raids": { "raids": [ { "cId": 0, "stg": 41, "mSt": 160, "seed": 420 } ] },
              "currency": { "gold": 1141, "souls": 112977, "diamonds": 504, "trophies": 12, "evolutionRed": 3 },
              "avatars": { "avatars": [
                { "id": "fighter", "shardId": 18, "evolutionLevel": 2, "shards": 914, "attackUpgradeLevel": 40, "maxAttackUpgradeLevel": 75, "unlockedArtefactSlots": 3,
                  "artefacts": [ { "id": "tome", "name": "rarity_common;artefacts_prefix_levitating;artefacts_basetype_tome;artefacts_suffix_ofspeed", "baseType": 17, "rarity": 1, "special": 6, "level": 25 } ],
                  "evolutionSpecials": [ { "special": 1, "evolution": 0, "level": 4 } ] },
                { "id": "miner", "shardId": 3, "evolutionLevel": 1, "shards": 85 },
                { "id": "copied", "shardId": 6, "shards": 291 },
                { "id": "traveller", "shardId": 30, "shards": 40 } ] },
              "dungeon": { "buildings": [ { "configId": 0, "productionLevel": 27, "storageLevel": 25, "amount": 66, "unlocks": 14, "avatarsInSlots": [
                { "avatarId": "miner", "isUnlocked": true, "level": 60 }, { "avatarId": "", "isUnlocked": true, "level": 300 } ] } ] },
              "replicator": { "slots": [
                { "configId": 0, "isUnlocked": true, "level": 191, "isStarted": true, "startDate": "2026-12-30T12:00:00Z", "duration": "03:00:00", "slotAvatarId": "copied", "rewardCards": 6 },
                { "configId": 1, "isUnlocked": true, "level": 188 } ] },
              "tavern": { "startDate": "2026-12-30T00:00:00Z", "missions": [ { "id": "journey", "configId": 28, "slot": 0, "startDate": "2026-12-30T12:00:00Z", "isStarted": true,
                "requirements": [ { "requirement": { "type": 0, "faction": 0 }, "avatarId": "traveller" } ], "reward": [ { "currency": 0, "amount": 60000 } ] } ] },
              "shop": { "shopItems": [ { "configId": "com.tolvan.brindlefog.soulpass", "purchases": 1 }, { "configId": "gnash", "purchases": 2 } ] },
              "reset": { "maxResetStage": 155, "lastResetStage": 155, "resetCounter": 35 } }
            """;
        // The clock stands at 13:00 UTC, one hour after the replicator slot and the tavern mission
        // began. The slot's three hours are not over, so its work must be found still running.
        using var features = new Features(ShippedConfiguration.Shared, JsonSerializer.Default.Deserialize<SaveData>(save)!,
            FeatureDependencies.Offline(new Views()) with { Now = () => new(2026, 12, 30, 13, 0, 0, DateTimeKind.Utc) });

        // The comparison follows the construction of Features, so a value that loading has
        // overwritten shows up. It goes from the old save to the new one, which lets the new one
        // hold additional fields.
        AssertKept(JsonNode.Parse(save)!, JsonNode.Parse(JsonSerializer.Default.Serialize(features.Save)), "");
        Assert.All(Enum.GetValues<MapBuilding>(), house => Assert.True(features.MapUnlocks.IsBuildingUnlocked(house), $"{house}"));
        Assert.Equal("miner", features.Dungeon.Buildings[0].Slots[0].SlotAvatar?.Id);
        // Owning 85 shards at evolution level 1 must not count as too many for the minion working
        // in the slot.
        Assert.False(features.Dungeon.Buildings[0].Slots[0].SlotAvatar!.HasTooManyShards);
        Assert.Equal("copied", features.Replicator.Slots[0].SlotAvatar?.Id);
        // Single checks twice here: one mission is active, and one minion is in its party.
        Assert.Equal("traveller", Assert.Single(features.Tavern.ActiveMissions).Party.Single().Id);

        // Descends through the old tree and takes the same step in the new one, adding to the path
        // as it goes, for example /currency/gold. Objects are matched by key and arrays by
        // position, so items may be appended but not reordered.
        static void AssertKept(JsonNode before, JsonNode? after, string path)
        {
            // A missing key or index gives null, and the descent continues with it down to a plain
            // value, where the comparison fails and names the full path. Dates and durations are
            // compared as the text they are written in.
            if (before is JsonObject record)
                foreach (var (key, value) in record)
                    AssertKept(value!, after?[key], $"{path}/{key}");
            else if (before is JsonArray list)
                foreach (var (index, value) in list.Index())
                    AssertKept(value!, after?.AsArray().ElementAtOrDefault(index), $"{path}/{index}");
            else
                Assert.True(JsonNode.DeepEquals(before, after), $"{path} was {before.ToJsonString()} and is {after?.ToJsonString()}");
        }
    }
}
