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
    /// <summary>Types of minions, as the configuration numbers them. All others shoot.</summary>
    const int Melee = 1, Tank = 4;

    /// <summary>How many members of a squad change with the season.</summary>
    const int SeasonalMembers = 3;

    /// <summary>The factor by which one upgrade improves every value except speed.</summary>
    const double UpgradeFactor = 1.05;

    /// <summary>The slots of a squad, by column and from the middle outwards: tanks in front, shooters at the back.</summary>
    static readonly int[] front = [2, 3, 1, 4, 0, 5], middle = [8, 7, 9, 6, 10], back = [13, 14, 12, 15, 11, 16, 19, 18, 20, 17, 21];

    readonly ProfileSection profile;
    readonly List<ProfileRewardSection> rewards;
    readonly List<Minion> minions;
    readonly int squadSize, maxUpgrades, stages;

    public NeighbourProfiles(Configuration configuration)
    {
        profile = configuration.Read<ProfileSection>("profile") ?? new(null, null, null, null);
        rewards = [.. (configuration.Read<AchievementsSection>("achievements")?.Achievements ?? []).SelectMany(achievement => achievement.Rewards?.Profile ?? [])];
        squadSize = configuration.Read<int>("squadSize");
        var avatars = configuration.Read<MinionsSection>("avatars");
        minions = [.. (avatars?.Minions ?? []).Where(minion => minion is { Step: 0, IsWinnable: true, IsPremium: false })];
        maxUpgrades = avatars?.Costs?.Upgrades?.Count ?? int.MaxValue;
        stages = configuration.Read<RaidsSection>("raids")?.Main?.Stages?.Count ?? int.MaxValue;
    }

    public RawJson CreateProfile(int index) => new(JsonResponse.Serialize(new
    {
        name = Pick(profile.FirstNames, NeighbourNames.Of(index).First, "Neighbour")
            + " " + Pick(profile.SecondNames, NeighbourNames.Of(index).Second, $"{index + 1}"),
        profilePicture = Pick([.. profile.Pictures ?? [], .. rewards.SelectMany(reward => reward.Pictures ?? [])], index * 7, fallback: 0),
        profileFrame = Pick([.. profile.Frames ?? [], .. rewards.SelectMany(reward => reward.Frames ?? [])], index * 4, fallback: 0),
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
        var (ownRandom, seasonRandom) = (new Random(index), new Random(squadSeed));
        var shuffled = minions.OrderBy(_ => ownRandom.Next()).ToList();
        var permanent = shuffled.Take(size - SeasonalMembers);
        var seasonal = shuffled.Skip(size - SeasonalMembers).OrderBy(_ => seasonRandom.Next());
        var members = permanent.Concat(seasonal).Take(size).ToList();
        return new(JsonResponse.Serialize(new
        {
            placement = new { members = CreatePlacement(members) },
            minions = members.Select(minion => CreateMinion(minion, level, ownRandom)).ToList(),
            lastActiveSeason = 0,
            stats = CreateStatistics(index, level, wins),
        }));
    }

    /// <summary>Statistics that fit a player of this level.</summary>
    object CreateStatistics(int index, double level, int wins)
    {
        var stage = Math.Min(stages, (int)(2 * level) + 30 + (index % 7));
        var fights = (int)(stage * (2 + (level / 15)));

        // Games read these names, so the misspelled one must stay.
        return new
        {
            ReachedNewMaxMainRaidLevel = stage,
            CollectNewAvatar = Math.Min(minions.Count, 12 + (int)(level / 3)),
            CompleteMainRaidBattle = fights,
            KiledMinion = fights * 6,
            CompletePVPBattle = (int)(level * 3) + (2 * wins),
            WonPVPBattle = (int)(level * 1.5) + wins,
        };
    }

    static List<object> CreatePlacement(List<Minion> members)
    {
        var usedSlots = new HashSet<int>();
        return
        [
            .. members.Select(minion => new
            {
                avatarID = minion.Id,
                placement = GetPreferredSlots(minion).Concat(back).Concat(middle).Concat(front).First(usedSlots.Add),
            }),
        ];
    }

    static int[] GetPreferredSlots(Minion minion) => minion.Type switch { Tank => front, Melee => middle, _ => back };

    /// <summary>
    /// A minion of a player at this level. Games ignore upgrades above the highest possible one, so an artefact, whose bonus is in percent,
    /// makes up for them.
    /// </summary>
    object CreateMinion(Minion minion, double level, Random random)
    {
        var bonus = (int)(100 * (Math.Pow(UpgradeFactor, level - maxUpgrades) - 1));
        var step = Math.Min(2, (int)((level / 50) + (random.NextDouble() / 2)));
        return new
        {
            id = minion.Id,
            shardId = minion.ShardId,
            evolutionLevel = step,
            healthUpgradeLevel = Vary(level),
            speedUpgradeLevel = Vary(level / 2),
            attackUpgradeLevel = Vary(level),
            specialUpgradeLevel = Vary(level),
            artefacts = bonus > 0 ? new[] { new { health = bonus, attack = bonus, special = bonus, level = 1 } } : [],
            evolutionSpecials = Enumerable.Range(0, step).Select(evolution => new { special = random.Next(2), evolution, level = (int)level / 10 }).ToList(),
        };

        int Vary(double average) => Math.Max(0, (int)average + random.Next(-2, 3));
    }

    static T Pick<T>(List<T>? options, int index, T fallback) => options is { Count: > 0 } ? options[index % options.Count] : fallback;

    sealed record ProfileSection(
        [property: JsonPropertyName("firstnames")] List<string>? FirstNames,
        [property: JsonPropertyName("secondnames")] List<string>? SecondNames,
        [property: JsonPropertyName("profilePictures")] List<int>? Pictures,
        [property: JsonPropertyName("frames")] List<int>? Frames);

    sealed record AchievementsSection([property: JsonPropertyName("achievements")] List<AchievementSection>? Achievements);

    sealed record AchievementSection([property: JsonPropertyName("rewards")] RewardSection? Rewards);

    sealed record RewardSection([property: JsonPropertyName("profileBoni")] List<ProfileRewardSection>? Profile);

    sealed record ProfileRewardSection(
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
