using System.Text.Json.Nodes;
using static Brindlefog.RaidStageAvatarConfig;

namespace Brindlefog.Balance;

/// <summary>Generates the section "raids" of the configuration from the stories, the curve and simulated fights.</summary>
sealed class RoadWriter(ConfigData config, Veterans veterans)
{
    public const float FightDuration = 90;

    /// <summary>Road stages per event stage. So events lead as far, and everybody finds a fight that is too hard.</summary>
    public const int EventPace = 8;

    const int MainRaidId = 0;

    /// <summary>The stage from which the epic minions of each faction can be won.</summary>
    static readonly Dictionary<AvatarFaction, int> epicsFrom = new()
    {
        [AvatarFaction.Greenskins] = 120, [AvatarFaction.Undead] = 160, [AvatarFaction.Beasts] = 200, [AvatarFaction.Demons] = 240, [AvatarFaction.Elementals] = 280,
    };

    readonly Curve curve = new(config.Avatars);
    readonly EnemyStrength strength = new(config, veterans);

    /// <summary>One line for each stage, without default values.</summary>
    public string Write()
    {
        var raids = (JsonObject)Trim(JsonNode.Parse(JsonSerializer.Default.Serialize(Build()))!)!;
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
            Stages = [.. BalancedStages()],
        },
        EventRaids = [.. EventRoad.All.Select(road => new RaidConfig
        {
            Id = road.Id,
            Name = road.Name,
            Stages = [.. road.Fights.Select((fight, index) => EventStage(road, fight, index + 1)).AsParallel().AsOrdered()
                .Select(stage => strength.WithStrength(stage, strength.Find(stage, EventPace * stage.Level, Curve.EventLevelAt(stage.Level), 0.8)))],
            Rewards = RankRewards(),
        })],
    };

    IEnumerable<RaidStageConfig> BalancedStages() => MainRoad.Chapters.SelectMany(MainStages).AsParallel().AsOrdered().Select(stage =>
        stage.Level <= EnemyStrength.GuardedFights ? EnemyStrength.Weaken(stage)
            : strength.WithStrength(stage, strength.Find(stage, stage.Level, Curve.LevelAt(stage.Level), Curve.ConfidenceAt(stage.Level))));

    /// <summary>The minions that join a new player on the way, so that the squad grows with the road.</summary>
    TutorialRewardConfig[] Companions => [.. ExpectedSquad.Companions.Where(companion => companion.JoinsAfter > 0)
        .Select(companion => (companion.JoinsAfter, Minion: Find(companion.Name)))
        .Select(companion => new TutorialRewardConfig
        {
            RaidLevel = companion.JoinsAfter,
            ShardPack = new(companion.Minion.Rarity, companion.Minion.Faction, companion.Minion.Type, 5),
            RewardOnlyOnce = true,
        })];

    IEnumerable<RaidStageConfig> MainStages(Chapter chapter, int index) => chapter.Fights.Select((fight, place) =>
    {
        var stage = index * 10 + place + 1;
        var step = Math.Min(2, index / 8);
        var isLast = place == 9;
        return new RaidStageConfig
        {
            Level = stage,
            Background = place < 5 ? chapter.Background : chapter.Detour ?? chapter.Background,
            Avatars = new()
            {
                ExplicitConfigs = Enemies(fight, stage, step, isLast && index > 1 ? Math.Min(2, step + 1) : step),
            },
            Rewards = new()
            {
                Currency = Pay(stage, index, place + 1),
                ShardPack = index == 0 ? FirstShards(fight) : Shards(chapter, place, stage, Math.Min(3, index / 8 + 1)),
            },
        };
    });

    /// <summary>
    /// A portal skips ten stages and is worth ten diamonds. So ten stages never pay more than one, and less on average, otherwise
    /// players could reset forever without a fight.
    /// </summary>
    CurrencyData Pay(int stage, int chapter, int place)
    {
        var pay = new CurrencyData(Currency.Gold, place == 10 ? curve.GoldAt(stage) * 2 : curve.GoldAt(stage));
        switch (place)
        {
            case 8 when chapter % 2 == 0: pay.Diamonds = 5; break;
            case 8: pay.Portals = 1; break;
            case 2 or 4 or 6: pay.Souls = Curve.Round(6 + Math.Min(stage, 100) * stage / 33.0); break;
        }
        return pay;
    }

    RaidStageConfig EventStage(EventRoad road, string fight, int stage)
    {
        var step = stage > 26 ? 2 : stage > 13 ? 1 : 0;
        var size = Curve.CrowdAt(EventPace * stage);
        var named = Enemies(fight.Split(';')[0], size, step, step);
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
    static RankedEventReward[] RankRewards()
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
    /// A fight gives shards of a random minion of the leader's faction, so that no two players end with the same squad. Five fights in a
    /// row pay the same kind: so wherever a portal begins, it brings three cards at most.
    /// </summary>
    /// <param name="place">In the chapter, from 0.</param>
    /// <param name="round">How often the road has been around the world.</param>
    ShardPackConfig Shards(Chapter chapter, int place, int stage, int round)
    {
        var (first, faction) = (First(chapter.Fights[place < 5 ? 2 : 7]), First(chapter.Fights[^1]).Faction);
        return first.Rarity == Rarity.Epic && stage >= epicsFrom[faction] ? new(Rarity.Epic, faction, AvatarType.All, 3)
            : first.Rarity == Rarity.Common ? new(Rarity.Common, faction, AvatarType.All, 12 * round)
            : new(Rarity.Rare, faction, AvatarType.All, 6 * round);
    }

    /// <summary>On the first ten stages only minions like the companions come along.</summary>
    ShardPackConfig? FirstShards(string fight) => First(fight) is { Rarity: Rarity.Common } first ? new(first.Rarity, first.Faction, first.Type, 1) : null;

    AvatarConfig First(string fight) => Find(Names(fight.Split(';')[0])[0]);

    List<ExplicitConfig> Enemies(string fight, int stage, int step, int leaderStep)
    {
        var parts = fight.Split(';');
        var named = Names(parts[0]).Select(name => Enemy(name, leaderStep)).ToList();
        if (parts.Length == 1)
            return named;
        var crowd = Names(parts[1]);
        for (var i = 0; named.Count < Curve.CrowdAt(stage); i++)
            named.Add(Enemy(crowd[i % crowd.Length], step));
        return named;
    }

    ExplicitConfig Enemy(string name, int step) => new() { Name = Find(name).Name, EvolutionLevel = step };

    AvatarConfig Find(string name) => config.Avatars.Avatars.First(minion => minion.Name == name);

    static string[] Names(string names) => names.Split(',', StringSplitOptions.TrimEntries);

    static JsonNode? Trim(JsonNode node)
    {
        switch (node)
        {
            case JsonObject record:
                foreach (var (key, value) in record.ToList())
                    if (value is null || Trim(value) is null)
                        record.Remove(key);
                return record.Count == 0 ? null : record;
            case JsonArray list:
                foreach (var entry in list)
                    Trim(entry!);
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
            _ => Spaced(node),
        };
    }

    static string Spaced(JsonNode node) => node switch
    {
        JsonObject record => "{ " + string.Join(", ", record.Select(entry => $"\"{entry.Key}\": {Spaced(entry.Value!)}")) + " }",
        JsonArray list => "[" + string.Join(", ", list.Select(entry => Spaced(entry!))) + "]",
        _ => node.ToJsonString(JsonSerializer.DefaultSettings),
    };
}
