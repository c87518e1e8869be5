using System.Globalization;
using System.Text.Json.Serialization;
using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// Creates what players see of the neighbours: name, picture and arena squad. Uses only what players can choose or win, in the
/// format in which games publish theirs.
/// </summary>
sealed class NeighbourProfiles
{
    const int Melee = 1;
    const int Tank = 4;

    /// <summary>How many members of a squad change with the season.</summary>
    const int Newcomers = 3;

    /// <summary>The factor by which one upgrade improves every value except speed.</summary>
    const double Upgrade = 1.05;

    /// <summary>The places of one side, by column and from the middle outwards: tanks in front, shooters at the back.</summary>
    static readonly int[] front = [2, 3, 1, 4, 0, 5], middle = [8, 7, 9, 6, 10], back = [13, 14, 12, 15, 11, 16, 19, 18, 20, 17, 21];

    readonly ProfileSection profile;
    readonly List<WonSection> won;
    readonly List<Minion> minions;
    readonly int squadSize, mostUpgrades, stages;

    public NeighbourProfiles(Configuration configuration)
    {
        profile = configuration.Read<ProfileSection>("profile") ?? new(null, null, null, null);
        won = [.. (configuration.Read<AchievementsSection>("achievements")?.Achievements ?? []).SelectMany(achievement => achievement.Rewards?.Profile ?? [])];
        squadSize = configuration.Read<int>("squadSize");
        var avatars = configuration.Read<MinionsSection>("avatars");
        minions = [.. (avatars?.Minions ?? []).Where(minion => minion is { Step: 0, IsWinnable: true, IsPremium: false })];
        mostUpgrades = avatars?.Costs?.Upgrades?.Count ?? int.MaxValue;
        stages = configuration.Read<RaidsSection>("raids")?.Main?.Stages?.Count ?? int.MaxValue;
    }

    public RawJson Profile(int index) => new(JsonResponse.Serialize(new
    {
        name = $"{Pick(profile.FirstNames, NeighbourNames.Of(index).First, "Neighbour")} {Pick(profile.SecondNames, NeighbourNames.Of(index).Second, $"{index + 1}")}",
        profilePicture = Pick([.. profile.Pictures ?? [], .. won.SelectMany(prize => prize.Pictures ?? [])], index * 7, 0),
        profileFrame = Pick([.. profile.Frames ?? [], .. won.SelectMany(prize => prize.Frames ?? [])], index * 4, 0),
    }));

    /// <summary>What others can see of a neighbour's game. Null if there are no minions to win.</summary>
    /// <param name="level">The upgrade level of the minions.</param>
    /// <param name="squadSeed">The seed for the members that change with the season.</param>
    /// <param name="wins">In this season of the arena.</param>
    public RawJson? CreatePublicGame(int index, double level, int squadSeed, int wins)
    {
        if (minions.Count == 0)
            return null;

        var size = Math.Max(1, squadSize);
        var (character, taste) = (new Random(index), new Random(squadSeed));
        var known = minions.OrderBy(_ => character.Next()).ToList();
        var members = known.Take(size - Newcomers).Concat(known.Skip(size - Newcomers).OrderBy(_ => taste.Next())).Take(size).ToList();
        return new(JsonResponse.Serialize(new
        {
            placement = new { members = Places(members) },
            minions = members.Select(minion => Raised(minion, level, character)).ToList(),
            lastActiveSeason = 0,
            stats = Deeds(index, level, wins),
        }));
    }

    /// <summary>Statistics that fit a player of this level.</summary>
    object Deeds(int index, double level, int wins)
    {
        var stage = Math.Min(stages, (int)(2 * level) + 30 + (index % 7));
        var fights = (int)(stage * (2 + (level / 15)));
        return new
        {
            ReachedNewMaxMainRaidLevel = stage,
            CollectNewAvatar = Math.Min(45, 12 + (int)(level / 3)),
            CompleteMainRaidBattle = fights,
            KiledMinion = fights * 6,
            CompletePVPBattle = (int)(level * 3) + (2 * wins),
            WonPVPBattle = (int)(level * 1.5) + wins,
        };
    }

    static List<object> Places(List<Minion> members)
    {
        var taken = new HashSet<int>();
        return [.. members.Select(minion => new { avatarID = minion.Id, placement = Column(minion).Concat(back).Concat(middle).Concat(front).First(taken.Add) })];
    }

    static int[] Column(Minion minion) => minion.Type switch { Tank => front, Melee => middle, _ => back };

    /// <summary>A minion of a player at this level. An artefact replaces the upgrades above the highest possible one.</summary>
    object Raised(Minion minion, double level, Random random)
    {
        var worn = (int)(100 * (Math.Pow(Upgrade, level - mostUpgrades) - 1));
        var step = Math.Min(2, (int)((level / 50) + (random.NextDouble() / 2)));
        return new
        {
            id = minion.Id,
            shardId = minion.ShardId,
            evolutionLevel = step,
            healthUpgradeLevel = Near(level),
            speedUpgradeLevel = Near(level / 2),
            attackUpgradeLevel = Near(level),
            specialUpgradeLevel = Near(level),
            artefacts = worn > 0 ? new[] { new { health = worn, attack = worn, special = worn, level = 1 } } : [],
            evolutionSpecials = Enumerable.Range(0, step).Select(evolution => new { special = random.Next(2), evolution, level = (int)level / 10 }).ToList(),
        };

        int Near(double usual) => Math.Max(0, (int)usual + random.Next(-2, 3));
    }

    static T Pick<T>(List<T>? offered, int index, T without) => offered is { Count: > 0 } ? offered[index % offered.Count] : without;

    sealed record ProfileSection(
        [property: JsonPropertyName("firstnames")] List<string>? FirstNames,
        [property: JsonPropertyName("secondnames")] List<string>? SecondNames,
        [property: JsonPropertyName("profilePictures")] List<int>? Pictures,
        [property: JsonPropertyName("frames")] List<int>? Frames);

    sealed record AchievementsSection([property: JsonPropertyName("achievements")] List<AchievementSection>? Achievements);

    sealed record AchievementSection([property: JsonPropertyName("rewards")] RewardSection? Rewards);

    sealed record RewardSection([property: JsonPropertyName("profileBoni")] List<WonSection>? Profile);

    sealed record WonSection(
        [property: JsonPropertyName("picutreIDs")] List<int>? Pictures,
        [property: JsonPropertyName("frameIDs")] List<int>? Frames);

    sealed record RaidsSection([property: JsonPropertyName("mainRaid")] RaidSection? Main);

    sealed record RaidSection([property: JsonPropertyName("stages")] List<Counted>? Stages);

    sealed record MinionsSection(
        [property: JsonPropertyName("avatars")] List<Minion>? Minions, [property: JsonPropertyName("costs")] CostsSection? Costs);

    sealed record CostsSection([property: JsonPropertyName("upgradeCosts")] List<Counted>? Upgrades);

    /// <summary>Only counted, so its content isn't read.</summary>
    sealed record Counted;

    sealed record Minion(
        [property: JsonPropertyName("shardId")] int ShardId,
        [property: JsonPropertyName("evolutionStep")] int Step,
        [property: JsonPropertyName("type")] int Type,
        [property: JsonPropertyName("ingameReceivable")] bool IsWinnable,
        [property: JsonPropertyName("premium")] bool IsPremium)
    {
        /// <summary>The shard id is enough, because a neighbour has each minion only once.</summary>
        public string Id => ShardId.ToString(CultureInfo.InvariantCulture);
    }
}
