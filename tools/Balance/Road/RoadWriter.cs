using System.Text.Json.Nodes;
using static Brindlefog.RaidStageAvatarConfig;

namespace Brindlefog.Balance;

/// <summary>Generates the section "raids" of the configuration from the stories, the curve and simulated fights.</summary>
sealed class RoadWriter(ConfigData config, Veterans veterans)
{
    public const float FightDuration = 90;

    /// <summary>Stages of the main road for each stage of an event, so that events get too hard for every player at some stage.</summary>
    public const int EventPace = 8;

    const int MainRaidId = 0;

    /// <summary>The stage from which the epic minions of each faction can be won.</summary>
    static readonly Dictionary<AvatarFaction, int> epicsFrom = new()
    {
        [AvatarFaction.Greenskins] = 120,
        [AvatarFaction.Undead] = 160,
        [AvatarFaction.Beasts] = 200,
        [AvatarFaction.Demons] = 240,
        [AvatarFaction.Elementals] = 280,
    };

    readonly Curve curve = new(config.Avatars);
    readonly EnemyStrength strength = new(config, veterans);

    /// <summary>The configuration as JSON, with one line for each stage and without default values.</summary>
    public string Write()
    {
        var raids = (JsonObject)RemoveDefaults(JsonNode.Parse(JsonSerializer.Default.Serialize(Build()))!)!;
        foreach (var (index, chapter) in MainRoad.Chapters.Index())
            ((JsonObject)raids["mainRaid"]!["stages"]![index * 10]!).Insert(0, "story", chapter.Story);
        return Format(raids, "", depth: 0) + "\n";
    }

    RaidsConfig Build() => new()
    {
        GeneralConfig = new()
        {
            MaxFightDuration = FightDuration,
            CoinMultiplierLost = 0.4f,
            CoinMultiplierAd = 2,
            EventRaidDuration = 3 * 24 * 60 * 60,
            EventRaidResetDuration = 8 * 60 * 60,
            IsEventRaidEnabled = true,
            AdditionalTutorialRewards = Companions,
        },
        MainRaid = new()
        {
            Id = MainRaidId,
            Name = "raid_main_title",
            Stages = [.. CreateBalancedStages()],
        },
        EventRaids = [.. EventRoad.All.Select(road => new RaidConfig
        {
            Id = road.Id,
            Name = road.Name,
            Stages = [.. road.Fights.Select((fight, index) => CreateEventStage(road, fight, index + 1)).AsParallel().AsOrdered()
                .Select(stage => strength.WithStrength(stage, strength.Find(stage, EventPace * stage.Level, Curve.EventLevelAt(stage.Level), confidence: 0.8)))],
            Rewards = CreateRankRewards(),
        })],
    };

    IEnumerable<RaidStageConfig> CreateBalancedStages() => MainRoad.Chapters.SelectMany(CreateStages).AsParallel().AsOrdered().Select(stage =>
        stage.Level <= EnemyStrength.GuardedFights ? EnemyStrength.Weaken(stage)
            : strength.WithStrength(stage, strength.Find(stage, stage.Level, Curve.LevelAt(stage.Level), Curve.ConfidenceAt(stage.Level))));

    /// <summary>The minions that a new player gets on certain stages, so that the squad grows with the road.</summary>
    TutorialRewardConfig[] Companions => [.. ExpectedSquad.Companions.Where(companion => companion.JoinsAfter > 0)
        .Select(companion => (companion.JoinsAfter, Minion: Find(companion.Name)))
        .Select(companion => new TutorialRewardConfig
        {
            RaidLevel = companion.JoinsAfter,
            ShardPack = new(companion.Minion.Rarity, companion.Minion.Faction, companion.Minion.Type, 5),
            RewardOnlyOnce = true,
        })];

    IEnumerable<RaidStageConfig> CreateStages(Chapter chapter, int chapterIndex) => chapter.Fights.Select((fight, fightIndex) =>
    {
        var stage = chapterIndex * 10 + fightIndex + 1;
        var step = Math.Min(2, chapterIndex / 8);
        var isLast = fightIndex == 9;
        return new RaidStageConfig
        {
            Level = stage,
            Background = fightIndex < 5 ? chapter.Background : chapter.SecondBackground ?? chapter.Background,
            Avatars = new()
            {
                ExplicitConfigs = CreateEnemies(fight, stage, step, isLast && chapterIndex > 1 ? Math.Min(2, step + 1) : step),
            },
            Rewards = new()
            {
                Currency = CreatePay(stage, chapterIndex, fightIndex),
                ShardPack = chapterIndex == 0 ? CreateFirstShards(fight) : CreateShards(chapter, fightIndex, stage, Math.Min(3, chapterIndex / 8 + 1)),
            },
        };
    });

    /// <summary>
    /// A portal skips ten stages and is worth ten diamonds. So ten stages may pay one portal at most, and less on average. Otherwise players
    /// could earn money without a fight, by resetting again and again.
    /// </summary>
    CurrencyData CreatePay(int stage, int chapterIndex, int fightIndex)
    {
        var pay = new CurrencyData(Currency.Gold, fightIndex == 9 ? curve.GoldAt(stage) * 2 : curve.GoldAt(stage));
        switch (fightIndex)
        {
            case 7 when chapterIndex % 2 == 0: pay.Diamonds = 5; break;
            case 7: pay.Portals = 1; break;
            case 1 or 3 or 5: pay.Souls = Curve.Round(6 + Math.Min(stage, 100) * stage / 33.0); break;
        }
        return pay;
    }

    RaidStageConfig CreateEventStage(EventRoad road, string fight, int stage)
    {
        var step = stage > 26 ? 2 : stage > 13 ? 1 : 0;
        var size = Curve.CrowdAt(EventPace * stage);
        var named = CreateEnemies(fight.Split(';')[0], size, step, step);
        return new()
        {
            Level = stage,
            Background = road.Background,
            Avatars = new()
            {
                ExplicitConfigs = named,
                GeneratorConfigs =
                [
                    new()
                    {
                        Rarity = stage % 3 == 0 ? Rarity.Common | Rarity.Rare : Rarity.Common,
                        Type = AvatarType.All,
                        Faction = road.Faction,
                        EvolutionLevel = step,
                        Count = Math.Max(1, size - named.Count),
                    },
                ],
            },
            Rewards = new()
            {
                Currency = new(Currency.Trophy, 2 + stage / 2),
                ShardPack = new(stage % 10 == 0 ? Rarity.Epic : Rarity.Common | Rarity.Rare, road.Faction, AvatarType.All, 1 + stage / 20),
                Score = stage * stage / 4 + stage,
            },
        };
    }

    /// <summary>Events are the main source of evolution stones.</summary>
    static RankedEventReward[] CreateRankRewards()
    {
        return
        [
            Bracket(1, 150, 15), Bracket(2, 120, 12), Bracket(3, 100, 10), Bracket(10, 70, 8), Bracket(50, 45, 6), Bracket(100, 30, 5),
            Bracket(500, 20, 4), Bracket(-1, 10, 2),
        ];

        static RankedEventReward Bracket(int rank, int diamonds, int stones) => new(rank, new()
        {
            CurrencyBoni = [new(Currency.Diamond, diamonds)],
            EvolutionStoneBoni = [new(EvolutionStoneType.All, stones)],
        });
    }

    /// <summary>
    /// A fight gives shards of a random minion of the leader's faction, so that players have different squads. Five fights in a row pay the
    /// same kind of shards, otherwise the rewards of a portal would have more than three cards.
    /// </summary>
    /// <param name="round">How many times the road has led through all battlefields, counted from 1.</param>
    ShardPackConfig CreateShards(Chapter chapter, int fightIndex, int stage, int round)
    {
        var (first, faction) = (FindLeader(chapter.Fights[fightIndex < 5 ? 2 : 7]), FindLeader(chapter.Fights[^1]).Faction);
        return first.Rarity == Rarity.Epic && stage >= epicsFrom[faction] ? new(Rarity.Epic, faction, AvatarType.All, 3)
            : first.Rarity == Rarity.Common ? new(Rarity.Common, faction, AvatarType.All, 12 * round)
            : new(Rarity.Rare, faction, AvatarType.All, 6 * round);
    }

    /// <summary>The first ten stages only pay shards of common minions, of the leader's kind.</summary>
    ShardPackConfig? CreateFirstShards(string fight) =>
        FindLeader(fight) is { Rarity: Rarity.Common } leader ? new(leader.Rarity, leader.Faction, leader.Type, 1) : null;

    AvatarConfig FindLeader(string fight) => Find(SplitNames(fight.Split(';')[0])[0]);

    List<ExplicitConfig> CreateEnemies(string fight, int stage, int step, int leaderStep)
    {
        var parts = fight.Split(';');
        var named = SplitNames(parts[0]).Select(name => CreateEnemy(name, leaderStep)).ToList();
        if (parts.Length == 1)
            return named;
        var crowd = SplitNames(parts[1]);
        for (var i = 0; named.Count < Curve.CrowdAt(stage); i++)
            named.Add(CreateEnemy(crowd[i % crowd.Length], step));
        return named;
    }

    ExplicitConfig CreateEnemy(string name, int step) => new() { Name = Find(name).Name, EvolutionLevel = step };

    AvatarConfig Find(string name) => config.Avatars.Avatars.First(minion => minion.Name == name);

    static string[] SplitNames(string names) => names.Split(',', StringSplitOptions.TrimEntries);

    /// <summary>Removes default values from objects.</summary>
    /// <returns>Null if nothing remains.</returns>
    static JsonNode? RemoveDefaults(JsonNode node)
    {
        switch (node)
        {
            case JsonObject record:
                foreach (var (key, value) in record.ToList())
                    if (value is null || RemoveDefaults(value) is null)
                        record.Remove(key);
                return record.Count == 0 ? null : record;
            case JsonArray list:
                foreach (var entry in list)
                    RemoveDefaults(entry!);
                return list.Count == 0 ? null : list;
            default:
                return node.ToJsonString() is "0" or "false" ? null : node;
        }
    }

    /// <summary>Puts raids, their lists and their stages on lines of their own, and everything smaller on one line.</summary>
    static string Format(JsonNode? node, string indent, int depth)
    {
        var inner = indent + "  ";
        return node switch
        {
            JsonObject record when depth < 2 || record.ContainsKey("stages") =>
                "{\n" + string.Join(",\n", record.Select(entry => $"{inner}\"{entry.Key}\": {Format(entry.Value, inner, depth + 1)}")) + $"\n{indent}}}",
            JsonArray list when list.FirstOrDefault() is JsonObject =>
                "[\n" + string.Join(",\n", list.Select(entry => inner + Format(entry, inner, depth + 1))) + $"\n{indent}]",
            null => "null",
            _ => FormatInline(node),
        };
    }

    static string FormatInline(JsonNode node) => node switch
    {
        JsonObject record => "{ " + string.Join(", ", record.Select(entry => $"\"{entry.Key}\": {FormatInline(entry.Value!)}")) + " }",
        JsonArray list => "[" + string.Join(", ", list.Select(entry => FormatInline(entry!))) + "]",
        _ => node.ToJsonString(JsonSerializer.DefaultSettings),
    };
}
