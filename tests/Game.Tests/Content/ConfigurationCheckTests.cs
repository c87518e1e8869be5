/*
 * Tests the check of the game's content in both directions: the shipped configuration must give no
 * findings, and a document that was broken on purpose must give the finding that describes the
 * damage. ConfigurationCheck.Run takes the configuration twice, as typed objects and as raw JSON,
 * so a mistake is made in the JSON before the typed form is built from it. The helpers at the end
 * return live nodes of the document, and changing a result changes the document. Other tests look
 * at the content itself: its skills, its translations and the labels for designers.
 */
using System.Text.Json.Nodes;

namespace Brindlefog.Tests;

public class ConfigurationCheckTests
{
    /// <summary>Keys by which designers find an entry.</summary>
    static readonly string[] nameKeys = ["id", "code", "name", "kind"];

    [Fact]
    public void The_shipped_configuration_passes_the_check()
    {
        // The raw document is passed as well because some mistakes can only be seen there: a
        // misspelt key such as isHiden leaves no trace in the typed objects.
        var mistakes = ConfigurationCheck.Run(ShippedConfiguration.Shared, ShippedConfiguration.Read());
        // Assert.True is used for its message, which lists all findings at once, so that a
        // designer can correct them in one go.
        Assert.True(mistakes.Count == 0, "Mistakes in content/config:\n" + string.Join('\n', mistakes));
    }

    [Fact]
    public void There_are_at_least_50_minions_and_they_use_most_kinds_of_skills()
    {
        // This list has one entry for each evolution step of a minion, so the same ShardId can
        // occur several times. Except, used below, also removes such duplicates, and the count is
        // one of different minions.
        var avatars = ShippedConfiguration.Shared.Avatars.Avatars;
        // Minions that are summoned by an evolution skill are helpers and do not count towards the
        // 50. The -1 of skills without a summon gets into this list too, but does no harm, as it
        // is only used to exclude shard ids.
        var helpers = avatars.SelectMany(avatar => avatar.EvolutionSpecials).SelectMany(choice => choice.Actions).Select(action => action.SummonId);
        // Minions may be added but never removed, because players own them.
        Assert.True(avatars.Select(avatar => avatar.ShardId).Except(helpers).Count() >= 50);
        // Gathers the skills from all three places where a minion can have them: the choices at
        // its evolutions, its attack and its special.
        var kinds = avatars.SelectMany(avatar => avatar.EvolutionSpecials.SelectMany(choice => choice.Actions)
            .Append(avatar.Attack).Append(avatar.Special)).Select(action => action.EffectType).Distinct();
        // Whole-number division rounds the limit down, and the count must be above it. With 20
        // values in ActionType, for example, 20 * 2 / 3 is 13, so at least 14 kinds would have to
        // be in use.
        Assert.True(kinds.Count() > Enum.GetValues<ActionType>().Length * 2 / 3);
    }

    [Fact]
    public void Every_name_in_the_configuration_is_translated_into_every_language()
    {
        var config = ShippedConfiguration.Shared;
        var texts = TextsFixture.ReadShippedTexts();
        // The names in the configuration are themselves the keys of the texts. A new section with
        // names or descriptions has to be added here, or its missing translations go unnoticed.
        // Missions in the tavern may have no title or description of their own, so OfType drops
        // the nulls, which ContainsKey would not accept.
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
        // Produces one line for each name with the languages that lack it, so a failure shows the
        // whole list of missing translations and not just the first. Distinct keeps a shared name,
        // such as that of a minion with several evolution steps, from being listed repeatedly.
        Assert.Empty(
            from name in names.Distinct()
            let missing = texts.AvailableLanguages.Where(language => !texts[language]!.ContainsKey(name)).ToList()
            where missing.Count > 0
            select $"{name} is missing in {string.Join(", ", missing)}");
        // For minions the English text must also equal the key, so the name that designers see in
        // the configuration is the one in the English game. Renaming a minion therefore means
        // changing both.
        Assert.All(config.Avatars.Avatars, avatar => Assert.Equal(avatar.Name, texts["en", avatar.Name]));
    }

    /// <summary>Designers read the kind, the game reads the number.</summary>
    [Fact]
    public void The_kind_of_each_skill_in_the_configuration_matches_its_effect_number()
    {
        // Any object with an effect counts as a skill, at whatever depth it lies, so new places
        // for skills in this section are covered without a change here.
        var skills = Objects(ShippedConfiguration.Read()["avatars"]!).Where(entry => entry.ContainsKey("effect")).ToList();
        // Assert.All passes for an empty list, so without this line the test would succeed if the
        // key were renamed and no skill found.
        Assert.NotEmpty(skills);
        // An effect number without a name in ActionType turns into its digits and so fails the
        // comparison as well. A skill without a kind fails too, because null never equals the
        // name.
        Assert.All(skills, entry => Assert.Equal(((ActionType)(int)entry["effect"]!).ToString(), (string?)entry["kind"]));
    }

    /// <summary>
    /// Each row pairs a part of the expected finding with an action that does the damage. The text
    /// contains the section and usually the entry, so it also proves that designers are led to the
    /// right place. If the action changes an id, the finding carries the new one, as with
    /// gold-zero. A node can only have one parent, so a copy for another place needs DeepClone. The
    /// rows rely on shipped entries and numbers, such as Tonka with the id 18, and have to follow
    /// when those change.
    /// </summary>
    public static TheoryData<string, Action<JsonObject>> Mistakes => new()
    {
        { "isHiden: must be a key that the game reads", config => Entry(config["shop"]!, "souls-0")["isHiden"] = true },
        { "currency: must be a value of Currency, but is 77", config => Entry(config["shop"]!, "gold-0")["currency"] = 77 },
        { "attack, value: must not be below 0, but is -5", config => Minion(config, "Tonka")["attack"]!["value"] = -5 },
        { "films: must not be missing", config => config.Remove("films") },
        { "shop, gold-zero: must have the picture shop/good-gold-zero", config => Entry(config["shop"]!, "gold-0")["id"] = "gold-zero" },
        { "avatars, Tonka (18): must have an entry for each evolutionStep", config => Minions(config).Remove(Minion(config, "Tonka", step: 1)) },
        { "avatars, Tonka (18) at step 0: progressId must be the id of one of progressions, but is 7", config => Minion(config, "Tonka")["progressId"] = 7 },
        { "avatars, Tonka (18) at step 0: faction, type and rarity must be a single one", config => Minion(config, "Tonka")["faction"] = 3 },
        { "avatars, Tonka (18) at step 0: health must stay between", config => Minion(config, "Tonka")["health"] = 5e8 },
        { "at step 0, attack Damage: summonId must be -1", config => Minion(config, "Tonka")["attack"]!.AsObject().Remove("summonId") },
        { "at step 0, attack Damage: interval, range and targets must be above 0", config => Minion(config, "Tonka")["attack"]!["interval"] = 0 },
        { "at step 0, special Flee: effect must be a skill for fights, but is 17 (Flee)", config => Minion(config, "Tonka")["special"]!["effect"] = 17 },
        { "at step 0, special Fireball: area must be above 0", config => Minion(config, "Tonka")["special"]!["effect"] = 27 },
        { "choice 1 HelpFromHell: summonId must be a minion whose level table ends at 19", config => Minion(config, "Crumbkin")["progressId"] = 0 },
        { "abilityCosts of Fortitude: must be one stone each", config => SetStoneCosts(Entry(config["avatars"]!["abilityCosts"]!, "Fortitude"), 1) },
        { "avatars, upgradeCosts: must have at least", config => config["avatars"]!["costs"]!["upgradeCosts"]!.AsArray().RemoveAt(0) },
        { "must have one entry for Recruitable, with the requirement 5", config => Entry(config["avatars"]!, "Recruitable")["requirement"] = 6 },
        { "artefacts, bases: must have an entry with isPremium", config => RemovePremium(config["artefacts"]!["bases"]!.AsArray()) },
        { "currency, Diamond: isSubstitutable must be false", config => Entry(config["currency"]!, "Gold")["currency"] = 1 },
        { "squadSize: must be between 1 and 9", config => config["squadSize"] = 10 },
        { "traps: must have 1 to 4 entries", config => config["traps"]!["traps"]!.AsArray().Add(config["traps"]!["traps"]![0]!.DeepClone()) },
        { "traps: must have the ids 0, 1 and so on", config => config["traps"]!["traps"]!.AsArray().RemoveAt(1) },
        { "traps, 0: effect must be a skill against enemies, but is 18", config => config["traps"]!["traps"]![0]!["attack"]!["effect"] = 18 },
        {
            "archive, archive_collection_undead_epic (14): ids must only contain minions that can be won, but contain 135",
            config => Entry(config["archive"]!, "archive_collection_undead_epic")["ids"]![0] = 135
        },
        { "archive, id 3: must belong to only one collection", config => Entry(config["archive"]!, "archive_collection_undead_common")["id"] = 3 },
        {
            "archive, archive_collection_demon_common (1): ids must not be empty",
            config => Entry(config["archive"]!, "archive_collection_demon_common")["ids"]!.AsArray().Clear()
        },
        { "dungeon, buildings: must have the ids 0 to 5", config => config["dungeon"]!["buildings"]!.AsArray().RemoveAt(3) },
        {
            "dungeon, buildings_goldmine_title (0): costId must be the id of costs with at least 60 levels",
            config => config["dungeon"]!["costs"]![0]!["costs"]!.AsArray().RemoveAt(0)
        },
        { "dungeon, slotUpgrades: must have the levels 1 to 265", config => config["dungeon"]!["slots"]!["slotUpgrades"]!.AsArray().RemoveAt(9) },
        { "replicator, maxDurationInMinutes: must be above 0 and a multiple of", config => config["replicator"]!["maxDurationInMinutes"] = 10 },
        { "replicator, slotUnlocks: must have at least two entries", config => config["replicator"]!["slotUnlocks"]!.AsArray().RemoveAt(1) },
        {
            "dailyQuests, first-spins: targetStatistic must be possible from stage 23 on",
            config =>
            {
                // Daily spins now open at stage 60, but the finding demands a quest that can be
                // done from stage 23 on, which a quest about spins no longer can.
                config["map"]!["unlockDailySpin"] = 60;
                // The quest's own requirement moves to 60 along with the unlock, so the finding
                // cannot come from a difference between these two.
                Entry(config["dailyQuests"]!, "first-spins")["requiredMaxMainRaidLevel"] = 60;
            }
        },
        {
            "dailyQuests, missions: requiredMaxMainRaidLevel must be at least 36",
            config => Entry(config["dailyQuests"]!, "missions")["requiredMaxMainRaidLevel"] = 30
        },
        {
            "dailyQuests, questPool for Collect: must have at least 5 quests with requiredMaxMainRaidLevel 0",
            config => Entry(config["dailyQuests"]!, "wins")["requiredMaxMainRaidLevel"] = 50
        },
        {
            "weeklyQuests, TRAIN_AVATARS: the last reward must be shards of a minion with premium",
            config => Entry(config["weeklyQuests"]!, "TRAIN_AVATARS")["pahses"]![4]!["reward"]!["avatars"]![0]!["shardId"] = 18
        },
        {
            "weeklyQuests, TRAIN_AVATARS: must have exactly one reward in each of pahses",
            config => Entry(config["weeklyQuests"]!, "TRAIN_AVATARS")["pahses"]![0]!.AsObject().Remove("reward")
        },
        {
            "dailySpin, spinRewards 1: rewardAmount must be above 0, and spinItemID a currency",
            config => config["dailySpin"]!["spinRewards"]![1]!["spinItemID"] = -1
        },
        { "dailySpin, spinRewards: must pay less on average", config => config["dailySpin"]!["spinRewards"]![1]!["rewardAmount"] = 500 },
        {
            "missions, difficulty Hard: must have a mission for every stage (from, to), but has none for 0",
            config => config["missions"]!["missions"]!.AsArray().RemoveAll(mission => (int)mission!["difficulty"]! == 2 && (int)mission["from"]! == 0)
        },
        { "missions, difficulty Easy: available must be between 0 and 10", config => config["missions"]!["difficulties"]![0]!["available"] = 1000000 },
        { "missions, difficulty Medium: finishCost must be higher than the diamonds", config => config["missions"]!["difficulties"]![1]!["finishCost"] = 5 },
        {
            "achievements, achievement_collect_minions: avatars in the reward must fit a minion that can be won",
            config => Entry(config["achievements"]!, "achievement_collect_minions")["rewards"] =
                JsonNode.Parse("""{ "avatars": [{ "rarity": 4, "faction": 31, "type": 7, "amount": 30, "shardId": -1 }] }""")
        },
        { "shop, gold-0: id must belong to only one item or offer", config => Entry(config["shop"]!, "gold-1")["id"] = "Gold-0" },
        {
            "shop, special-maw: referenceId must be the id of an existing item, but is 'jaw'",
            config => Entry(config["shop"]!, "special-maw")["referenceId"] = "jaw"
        },
        {
            "avatars, Bob (47) at step 0: must be sold in the shop",
            config => config["shop"]!["avatars"]!["moneyItems"]!.AsArray().Remove(Entry(config["shop"]!, "bob"))
        },
        { "shop, specialDurations: must have at least 2 entries", config => config["shop"]!["specialDurations"]!.AsArray().Clear() },
        {
            "promoCodes, WRAP-UNZE-LLLL: expirationDate must be a date such as 2030-12-31T23:59:59Z, but is '31/12/2035'",
            config => Entry(config["promoCodes"]!, "WRAP-UNZE-LLLL")["expirationDate"] = "31/12/2035"
        },
        { "promoCodes, GOLD-GOOS-EGGS: code must not be used twice", config => Entry(config["promoCodes"]!, "MIND-THEF-OGGG")["code"] = "gold-goos-eggs" },
        {
            "promoCodes, MIND-THEF-OGGG: must contain at least one reward",
            config => Entry(config["promoCodes"]!, "MIND-THEF-OGGG")["reward"]!["currency"]!.AsArray().Clear()
        },
        // Trading in a circle must not pay: portals for diamonds, trophies for portals, diamonds for trophies.
        { "shop, portals-0: must not give back more diamonds", config => Entry(config["shop"]!, "portals-0")["price"] = 14 },
        { "dailySpin, fallbackDiamondCost: must not give back more diamonds", config => config["dailySpin"]!["spinRewards"]![1]!["rewardAmount"] = 300 },
        { "shop, gold-0: must not give back more diamonds", config => Entry(config["shop"]!, "gold-0")["item"]!["currency"]![0]!["currency"] = 1 },
        { "reset, goldBoostPerStage: must be a multiple of 0.25", config => config["reset"]!["goldBoostPerStage"] = 0.1 },
        { "guilds, level 2: x must be higher than at the level before", config => config["guilds"]!["progressionConfig"]!["levels"]![1]!["x"] = 0 },
        {
            "guilds, ImprovementBossFights: must be in improvements",
            config => config["guilds"]!["progressionConfig"]!["improvements"]!.AsArray().Remove(Entry(config["guilds"]!, "ImprovementBossFights"))
        },
        {
            "guilds, questGeneratorConfigs with maxQuestID 3: allowedTasks must have at least 4 tasks",
            config => config["guilds"]!["questsConfig"]!["questGeneratorConfigs"]![0]!["allowedTasks"]![0] = 12
        },
        { "bosses, King Gobblemore (102): health must be a formula of Level", config => Entry(config["bosses"]!, "King Gobblemore")["health"] = "1e9 ^ Level" },
        { "bosses, Dame Belladoom (105): boost must be a formula of Level", config => Entry(config["bosses"]!, "Dame Belladoom")["boost"] = "a lot" },
        { "bosses, King Gobblemore (18): id must not be the shardId of a minion", config => Entry(config["bosses"]!, "King Gobblemore")["id"] = 18 },
        { "tutorial, 0 - 2 (OpenFridge): stepClass must be one of TutorialSteps", config => Step(config, 0, 2)["stepClass"] = "OpenFridge" },
        { "tutorial, 0 - 2 (OpenTrainer): nextIndex must be the index of another step, but is 0 - 99", config => Step(config, 0, 2)["nextIndex"]!["subStep"] = 99 },
        { "tutorial, lesson 1: must not give anything in its first step", config => Step(config, 1, 0)["stepClass"] = "GetReward" },
        { "tutorial, lesson 1: must begin on the map", config => Step(config, 1, 0)["stepClass"] = "CloseView" },
        { "tutorial, lesson 8: must have shouldSave only in its last step", config => Step(config, 8, 1)["shouldSave"] = true },
        { "tutorial, lesson 13: must have shouldSave in every step", config => Step(config, 13, 1).AsObject().Remove("shouldSave") },
        { "tutorial: must have a step with sendComplete", config => Step(config, 9, 1).AsObject().Remove("sendComplete") },
        {
            "raids, stage 10: all stages up to here must pay less than",
            config => config["raids"]!["mainRaid"]!["stages"]![7]!["rewards"]!["currency"]!["diamonds"] = 10
        },
        { "raids, id 2: must belong to only one raid", config => config["raids"]!["mainRaid"]!["id"] = 2 },
        {
            "raids, raid_main_title, stage 5: enemies must be existing minions, but there is no Gerkin at step 0",
            config => Minion(config, "Gerkin")["name"] = "Gherkin"
        },
        {
            "raids, raid_main_title, stage 5: level must be 5, because rewards and buildings refer to it, but is 6",
            config => config["raids"]!["mainRaid"]!["stages"]!.AsArray().RemoveAt(4)
        },
        {
            "raids, raid_beasts_title, rewards: must be in ascending order of rank",
            config => Entry(config["raids"]!, "raid_beasts_title")["rewards"]![7]!["rank"] = 7
        },
    };

    /// <summary>
    /// The actions are delegates, which xUnit cannot serialize to list the cases in advance. With
    /// the enumeration at discovery turned off, the rows are only read when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Mistakes), DisableDiscoveryEnumeration = true)]
    public void Each_mistake_is_reported_with_the_entry_that_contains_it(string finding, Action<JsonObject> mistake)
    {
        // The action changes this document in place. The cases stay independent only as long as
        // Read returns a new document for each call, so it must not be replaced by a shared one.
        var document = ShippedConfiguration.Read();
        mistake(document);
        // Both arguments come from the damaged document. One matching line is enough, because a
        // single mistake may break several rules: a changed id, for instance, can also leave
        // references to the old one without a target. The text is compared exactly, including
        // upper and lower case.
        Assert.Contains(ConfigurationCheck.Run(ShippedConfiguration.From(document), document), line => line.Contains(finding));
    }

    [Fact]
    public void Every_entry_for_ad_free_time_may_last_forever()
    {
        var document = ShippedConfiguration.Read();
        // Mixes a limited time of 7200 seconds with an unlimited one, written as -1, in a weighted
        // choice. The negative amount must not be taken for a mistake, nor may it upset the rules
        // that compare what items are worth.
        Entry(document["shop"]!, "quiet-0")["item"]!["adFree"] = JsonNode.Parse("""[{ "amount": 7200, "weight": 9 }, { "amount": -1, "weight": 1 }]""");
        // Demands a result without any findings, so this test also fails if the shipped
        // configuration has a mistake elsewhere. In that case the test of the shipped
        // configuration fails too and tells more.
        Assert.Empty(ConfigurationCheck.Run(ShippedConfiguration.From(document), document));
    }

    /// <summary>
    /// Sets redStoneCost, blueStoneCost and yellowStoneCost to the same amount. Assigning through
    /// the indexer also adds a key that the entry lacks, so with an amount of 1 the ability costs
    /// three stones in total, whatever it cost before.
    /// </summary>
    static void SetStoneCosts(JsonNode cost, int amount)
    {
        foreach (var color in (string[])["red", "blue", "yellow"])
            cost[$"{color}StoneCost"] = amount;
    }

    /// <summary>
    /// The names are shifted against the JSON: lesson is compared with step, and step with subStep.
    /// Step(config, 0, 2) thus finds the entry that the findings call "0 - 2". First throws if
    /// there is no such entry, so a row that refers to a removed step fails at once.
    /// </summary>
    static JsonNode Step(JsonObject config, int lesson, int step) =>
        config["tutorial"]!["steps"]!.AsArray().First(entry => (int)entry!["index"]!["step"]! == lesson && (int)entry["index"]!["subStep"]! == step)!;

    /// <summary>Finds an entry at any depth of a section.</summary>
    static JsonNode Entry(JsonNode section, string name) =>
        Objects(section).First(entry => nameKeys.Any(key => entry[key]?.ToString() == name));

    /// <summary>
    /// Returns the array in the document and not a copy, so removing an entry from the result
    /// removes the minion from the configuration under test.
    /// </summary>
    static JsonArray Minions(JsonObject config) => config["avatars"]!["avatars"]!.AsArray();

    /// <summary>
    /// All evolution steps of a minion share its name, so the name alone is ambiguous. The default
    /// is step 0, the form before the first evolution; one row asks for step 1 to leave a gap in
    /// Tonka's steps.
    /// </summary>
    static JsonNode Minion(JsonObject config, string name, int step = 0) =>
        Minions(config).First(entry => (string?)entry!["name"] == name && (int)entry["evolutionStep"]! == step)!;

    static void RemovePremium(JsonArray items)
    {
        // ToList finishes the search before anything is removed, since changing an array while it
        // is being enumerated throws an exception. Only the presence of the key counts, so an
        // entry with isPremium set to false would go as well.
        foreach (var item in items.Where(item => item!["isPremium"] is not null).ToList())
            items.Remove(item);
    }

    /// <summary>
    /// Walks through the whole tree and returns the inner objects before the one that contains
    /// them. Entry takes the first match, so if an object and one nested in it both carry the name,
    /// it gets the nested one. Numbers, strings and JSON nulls, which arrive as null references,
    /// end in the last case and add nothing.
    /// </summary>
    static IEnumerable<JsonObject> Objects(JsonNode node) => node switch
    {
        JsonObject entry => entry.Select(member => member.Value!).SelectMany(Objects).Append(entry),
        JsonArray list => list.SelectMany(entry => Objects(entry!)),
        _ => [],
    };
}
