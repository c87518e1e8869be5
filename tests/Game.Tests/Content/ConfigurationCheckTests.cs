using System.Text.Json.Nodes;

namespace Brindlefog.Tests;

public class ConfigurationCheckTests
{
    /// <summary>Keys by which designers find an entry.</summary>
    static readonly string[] names = ["id", "code", "name", "kind"];

    [Fact]
    public void The_shipped_configuration_passes_the_check()
    {
        var mistakes = ConfigurationCheck.Run(ShippedConfiguration.Shared, ShippedConfiguration.Read());
        Assert.True(mistakes.Count == 0, "It should be so:\n" + string.Join('\n', mistakes));
    }

    [Fact]
    public void There_are_at_least_50_minions_and_they_use_most_kinds_of_skills()
    {
        var avatars = ShippedConfiguration.Shared.Avatars.Avatars;
        var helpers = avatars.SelectMany(avatar => avatar.EvolutionSpecials).SelectMany(choice => choice.Actions).Select(action => action.SummonId);
        // Minions may be added but never removed, because players own them.
        Assert.True(avatars.Select(avatar => avatar.ShardId).Except(helpers).Count() >= 50);
        var kinds = avatars.SelectMany(avatar => avatar.EvolutionSpecials.SelectMany(choice => choice.Actions)
            .Append(avatar.Attack).Append(avatar.Special)).Select(action => action.EffectType).Distinct();
        Assert.True(kinds.Count() > Enum.GetValues<ActionType>().Length * 2 / 3);
    }

    [Fact]
    public void Every_name_in_the_configuration_is_translated_into_every_language()
    {
        var config = ShippedConfiguration.Shared;
        var texts = TextsFixture.Shipped();
        string[] names =
        [
            .. config.Avatars.Avatars.Select(avatar => avatar.Name),
            .. config.Artefacts.Rarities.Select(rarity => rarity.Name),
            .. config.Artefacts.Prefixes.Concat(config.Artefacts.Suffixes).Concat(config.Artefacts.Bases).Select(part => part.Name),
            .. config.Traps.Traps.SelectMany(trap => new[] { trap.Name, trap.Description }),
            .. config.Archive.Collections.Select(family => family.Name),
            .. config.Dungeon.Buildings.SelectMany(building => new[] { building.Name, building.Description }),
            .. config.Tavern.Missions.SelectMany(mission => new[] { mission.Title, mission.Description }).OfType<string>(),
            .. config.Tavern.Flavours.SelectMany(flavour => new[] { flavour.Title, flavour.Description }),
            .. config.Shop.Tabs.SelectMany(tab => tab.All).SelectMany(item => new[] { item.Name, item.Description }),
            .. config.Hints.Hints.SelectMany(hint => new[] { hint.Title, hint.Description }),
            .. config.Raids.EventRaids.Append(config.Raids.MainRaid).Select(raid => raid.Name),
        ];
        Assert.Empty(
            from name in names.Distinct()
            let lacking = texts.AvailableLanguages.Where(language => !texts[language]!.ContainsKey(name)).ToList()
            where lacking.Count > 0
            select $"{name} is missing in {string.Join(", ", lacking)}");
        Assert.All(config.Avatars.Avatars, avatar => Assert.Equal(avatar.Name, texts["en", avatar.Name]));
    }

    /// <summary>Designers read the kind, the game reads the number.</summary>
    [Fact]
    public void The_kind_of_each_skill_in_the_configuration_matches_its_effect_number()
    {
        var labelled = Objects(ShippedConfiguration.Read()["avatars"]!).Where(entry => entry.ContainsKey("effect")).ToList();
        Assert.NotEmpty(labelled);
        Assert.All(labelled, entry => Assert.Equal(((ActionType)(int)entry["effect"]!).ToString(), (string?)entry["kind"]));
    }

    public static TheoryData<string, Action<JsonObject>> Mistakes => new()
    {
        { "isHiden: is a key that the game knows", config => Entry(config["shop"]!, "souls-0")["isHiden"] = true },
        { "currency: is one that there is, not 77", config => Entry(config["shop"]!, "gold-0")["currency"] = 77 },
        { "attack, value: is not below zero", config => Minion(config, "Tonka")["attack"]!["value"] = -5 },
        { "films: is there", config => config.Remove("films") },
        { "shop, gold-zero: has the picture shop/good-gold-zero", config => Entry(config["shop"]!, "gold-0")["id"] = "gold-zero" },
        { "avatars, Tonka (18): has the evolution steps", config => Minions(config).Remove(Minion(config, "Tonka", step: 1)) },
        { "avatars, Tonka (18) at step 0: has a level table", config => Minion(config, "Tonka")["progressId"] = 7 },
        { "avatars, Tonka (18) at step 0: has one faction", config => Minion(config, "Tonka")["faction"] = 3 },
        { "avatars, Tonka (18) at step 0: has a health that fits", config => Minion(config, "Tonka")["health"] = 5e8 },
        { "at step 0, attack Damage: calls nobody", config => Minion(config, "Tonka")["attack"]!.AsObject().Remove("summonId") },
        { "at step 0, attack Damage: has an interval", config => Minion(config, "Tonka")["attack"]!["interval"] = 0 },
        { "at step 0, special Flee: is a skill that can be", config => Minion(config, "Tonka")["special"]!["effect"] = 17 },
        { "at step 0, special Fireball: does nothing without", config => Minion(config, "Tonka")["special"]!["effect"] = 27 },
        { "choice 1 HelpFromHell: calls a helper whose level", config => Minion(config, "Crumbkin")["progressId"] = 0 },
        { "abilityCosts of Fortitude: costs one stone", config => ForAllStones(Entry(config["avatars"]!["abilityCosts"]!, "Fortitude"), 1) },
        { "progressions 0: needs", config => config["avatars"]!["costs"]!["upgradeCosts"]!.AsArray().RemoveAt(0) },
        { "has one Recruitable of 5", config => Entry(config["avatars"]!, "Recruitable")["requirement"] = 6 },
        { "artefacts, rarity Epic: needs a premium base", config => RemovePremium(config["artefacts"]!["bases"]!.AsArray()) },
        { "currency, Diamond: can't be substitutable", config => Entry(config["currency"]!, "Gold")["currency"] = 1 },
        { "squadSize: lies between 1 and 9", config => config["squadSize"] = 10 },
        { "traps: has 1 to 4 kinds", config => config["traps"]!["traps"]!.AsArray().Add(config["traps"]!["traps"]![0]!.DeepClone()) },
        { "traps: has the ids 0, 1, 2", config => config["traps"]!["traps"]!.AsArray().RemoveAt(1) },
        { "traps, 0: is meant for enemies", config => config["traps"]!["traps"]![0]!["attack"]!["effect"] = 18 },
        { "archive, archive_collection_undead_epic (14): has members who can be won, and 135", config => Entry(config["archive"]!, "archive_collection_undead_epic")["ids"]![0] = 135 },
        { "archive, id 3: belongs to one", config => Entry(config["archive"]!, "archive_collection_undead_common")["id"] = 3 },
        { "archive, archive_collection_demon_common (1): has members", config => Entry(config["archive"]!, "archive_collection_demon_common")["ids"]!.AsArray().Clear() },
        { "dungeon: has the buildings 0 to 5", config => config["dungeon"]!["buildings"]!.AsArray().RemoveAt(3) },
        { "dungeon, buildings_goldmine_title (0): has 60 prices", config => config["dungeon"]!["costs"]![0]!["costs"]!.AsArray().RemoveAt(0) },
        { "dungeon, slotUpgrades: has the levels 1 to 265", config => config["dungeon"]!["slots"]!["slotUpgrades"]!.AsArray().RemoveAt(9) },
        { "replicator, maxDurationInMinutes: is whole minutes", config => config["replicator"]!["maxDurationInMinutes"] = 10 },
        { "replicator, slotUnlocks: has two slots", config => config["replicator"]!["slotUnlocks"]!.AsArray().RemoveAt(1) },
        { "dailyQuests, first-spins: waits for what it needs, which opens at 60", config => config["map"]!["unlockDailySpin"] = 60 },
        { "dailyQuests, missions: waits for what it needs, which opens at 36", config => Entry(config["dailyQuests"]!, "missions")["requiredMaxMainRaidLevel"] = 30 },
        { "dailyQuests, questPool for Collect: has 5 quests for somebody who has just begun", config => Entry(config["dailyQuests"]!, "wins")["requiredMaxMainRaidLevel"] = 50 },
        { "weeklyQuests, TRAIN_AVATARS: ends with shards of a minion that can't be won", config => Entry(config["weeklyQuests"]!, "TRAIN_AVATARS")["pahses"]![4]!["reward"]!["avatars"]![0]!["shardId"] = 18 },
        { "weeklyQuests, TRAIN_AVATARS: has one prize on each step", config => Entry(config["weeklyQuests"]!, "TRAIN_AVATARS")["pahses"]![0]!.AsObject().Remove("reward") },
        { "dailySpin, prize 1: pays", config => config["dailySpin"]!["spinRewards"]![1]!["spinItemID"] = -1 },
        { "dailySpin, spinRewards: pay less on average", config => config["dailySpin"]!["spinRewards"]![1]!["rewardAmount"] = 500 },
        { "missions, difficulty Hard: has a mission for every stage, and none for 0", config => config["missions"]!["missions"]!.AsArray().RemoveAll(mission => (int)mission!["difficulty"]! == 2 && (int)mission["from"]! == 0) },
        { "missions, difficulty Easy: has 0 to 10 places", config => config["missions"]!["difficulties"]![0]!["available"] = 1000000 },
        { "missions, difficulty Medium: costs more diamonds", config => config["missions"]!["difficulties"]![1]!["finishCost"] = 5 },
        { "achievements, achievement_collect_minions: gives shards of minions", config => Entry(config["achievements"]!, "achievement_collect_minions")["rewards"] = JsonNode.Parse("""{ "avatars": [{ "rarity": 4, "faction": 31, "type": 7, "amount": 30, "shardId": -1 }] }""") },
        { "shop, gold-0: has its id for itself", config => Entry(config["shop"]!, "gold-1")["id"] = "Gold-0" },
        { "shop, special-maw: sells a good that there is, not jaw", config => Entry(config["shop"]!, "special-maw")["referenceId"] = "jaw" },
        { "avatars, Bob (47) at step 0: is sold in the shop", config => config["shop"]!["avatars"]!["moneyItems"]!.AsArray().Remove(Entry(config["shop"]!, "bob")) },
        { "shop, specialDurations: has at least 2", config => config["shop"]!["specialDurations"]!.AsArray().Clear() },
        { "promoCodes, WRAP-UNZE-LLLL: has a last moment", config => Entry(config["promoCodes"]!, "WRAP-UNZE-LLLL")["expirationDate"] = "31/12/2035" },
        { "promoCodes, GOLD-GOOS-EGGS: is worth one thing only", config => Entry(config["promoCodes"]!, "MIND-THEF-OGGG")["code"] = "gold-goos-eggs" },
        { "promoCodes, MIND-THEF-OGGG: has something in it", config => Entry(config["promoCodes"]!, "MIND-THEF-OGGG")["reward"]!["currency"]!.AsArray().Clear() },
        // Trading in a circle must not pay: portals for diamonds, trophies for portals, diamonds for trophies.
        { "shop, portals-0: gives back", config => Entry(config["shop"]!, "portals-0")["price"] = 14 },
        { "dailySpin, fallbackDiamondCost: gives back", config => config["dailySpin"]!["spinRewards"]![1]!["rewardAmount"] = 300 },
        { "shop, gold-0: gives back", config => Entry(config["shop"]!, "gold-0")["item"]!["currency"]![0]!["currency"] = 1 },
        { "reset, goldBoostPerStage: is counted in quarters", config => config["reset"]!["goldBoostPerStage"] = 0.1 },
        { "guilds, level 2: needs more experience", config => config["guilds"]!["progressionConfig"]!["levels"]![1]!["x"] = 0 },
        { "guilds, ImprovementBossFights: has a level", config => config["guilds"]!["progressionConfig"]!["improvements"]!.AsArray().Remove(Entry(config["guilds"]!, "ImprovementBossFights")) },
        { "guilds, quests up to 3: have enough tasks", config => config["guilds"]!["questsConfig"]!["questGeneratorConfigs"]![0]!["allowedTasks"]![0] = 12 },
        { "bosses, King Gobblemore (102): has health", config => Entry(config["bosses"]!, "King Gobblemore")["health"] = "1e9 ^ Level" },
        { "bosses, Dame Belladoom (105): has strength", config => Entry(config["bosses"]!, "Dame Belladoom")["boost"] = "a lot" },
        { "bosses, King Gobblemore (18): has a figure", config => Entry(config["bosses"]!, "King Gobblemore")["id"] = 18 },
        { "tutorial, 0 - 2 (OpenFridge): asks for something that there is", config => Step(config, 0, 2)["stepClass"] = "OpenFridge" },
        { "tutorial, 0 - 2 (OpenTrainer): leads to a step that there is", config => Step(config, 0, 2)["nextIndex"]!["subStep"] = 99 },
        { "tutorial, lesson 1: gives nothing in its first step", config => Step(config, 1, 0)["stepClass"] = "GetReward" },
        { "tutorial, lesson 1: begins on the map", config => Step(config, 1, 0)["stepClass"] = "CloseView" },
        { "tutorial, lesson 8: saves in its last step only", config => Step(config, 8, 1)["shouldSave"] = true },
        { "tutorial, lesson 13: saves in every step", config => Step(config, 13, 1).AsObject().Remove("shouldSave") },
        { "tutorial: has a step that completes it", config => Step(config, 9, 1).AsObject().Remove("sendComplete") },
        { "raids, stage 10: has earned less than the portals cost", config => config["raids"]!["mainRaid"]!["stages"]![7]!["rewards"]!["currency"]!["diamonds"] = 10 },
        { "raids, id 2: belongs to one raid only", config => config["raids"]!["mainRaid"]!["id"] = 2 },
        { "raids, raid_main_title, stage 5: calls Gerkin", config => Minion(config, "Gerkin")["name"] = "Gherkin" },
        { "raids, raid_main_title, stage 6: has its place", config => config["raids"]!["mainRaid"]!["stages"]!.AsArray().RemoveAt(4) },
        { "raids, raid_beasts_title, rewards: goes from", config => Entry(config["raids"]!, "raid_beasts_title")["rewards"]![7]!["rank"] = 7 },
    };

    [Theory]
    [MemberData(nameof(Mistakes), DisableDiscoveryEnumeration = true)]
    public void Each_mistake_is_reported_with_the_entry_that_contains_it(string finding, Action<JsonObject> mistake)
    {
        var written = ShippedConfiguration.Read();
        mistake(written);
        Assert.Contains(ConfigurationCheck.Run(ShippedConfiguration.From(written), written), line => line.Contains(finding));
    }

    static void ForAllStones(JsonNode cost, int amount)
    {
        foreach (var color in (string[])["red", "blue", "yellow"])
            cost[$"{color}StoneCost"] = amount;
    }

    static JsonNode Step(JsonObject config, int lesson, int step) =>
        config["tutorial"]!["steps"]!.AsArray().First(entry => (int)entry!["index"]!["step"]! == lesson && (int)entry["index"]!["subStep"]! == step)!;

    /// <summary>Finds an entry at any depth of a section.</summary>
    static JsonNode Entry(JsonNode section, string name) =>
        Objects(section).First(entry => names.Any(key => entry[key]?.ToString() == name));

    static JsonArray Minions(JsonObject config) => config["avatars"]!["avatars"]!.AsArray();

    static JsonNode Minion(JsonObject config, string name, int step = 0) =>
        Minions(config).First(entry => (string?)entry!["name"] == name && (int)entry["evolutionStep"]! == step)!;

    static void RemovePremium(JsonArray items)
    {
        foreach (var item in items.Where(item => item!["isPremium"] is not null).ToList())
            items.Remove(item);
    }

    static IEnumerable<JsonObject> Objects(JsonNode node) => node switch
    {
        JsonObject entry => entry.Select(member => member.Value!).SelectMany(Objects).Append(entry),
        JsonArray list => list.SelectMany(entry => Objects(entry!)),
        _ => [],
    };
}
