using System.Globalization;
using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// What players see of the neighbours: a name, a picture and an arena squad for each, out of what players themselves can choose
/// and win. The records are written the way a game writes its own.
/// </summary>
sealed class NeighbourLooks(Configuration configuration)
{
    const int Melee = 1;
    const int Tank = 4;
    const int LevelOfTheBest = 115;
    const int SmallestSquad = 5;

    /// <summary>The places of each column of a side from the middle outwards: tanks in front, shooters behind the others.</summary>
    static readonly int[] front = [2, 3, 1, 4, 0, 5], middle = [8, 7, 9, 6, 10], back = [13, 14, 12, 15, 11, 16, 19, 18, 20, 17, 21];

    readonly ProfileSection profile = configuration.Read<ProfileSection>("profile") ?? new(null, null, null, null);
    readonly int squadSize = configuration.Read<int>("squadSize");
    readonly List<Minion> minions =
        [.. (configuration.Read<MinionsSection>("avatars")?.Minions ?? []).Where(minion => minion is { Step: 0, IsWinnable: true, IsPremium: false })];

    public RawJson Profile(int index) => new(Answer.Write(new
    {
        name = $"{Pick(profile.FirstNames, index, "Neighbour")} {Pick(profile.SecondNames, (index * 7) + (index / 30), $"{index + 1}")}",
        profilePicture = Pick(profile.Pictures, index, 0),
        profileFrame = Pick(profile.Frames, index / 3, 0),
    }));

    /// <summary>Nothing while there are no minions to win.</summary>
    /// <param name="strength">From 0 to 1, which is the strongest neighbour of all.</param>
    public RawJson? Squad(int index, double strength)
    {
        if (minions.Count == 0)
            return null;

        var random = new Random(index);
        var level = (int)(LevelOfTheBest * Math.Pow(strength, 1.3)) + 2;
        var members = minions.OrderBy(_ => random.Next()).Take(Math.Clamp(SmallestSquad + (level / 8), 1, Math.Max(1, squadSize))).ToList();
        return new(Answer.Write(new
        {
            placement = new { members = Places(members) },
            minions = members.Select(minion => Raised(minion, level, random)).ToList(),
            lastActiveSeason = 0,
        }));
    }

    static List<object> Places(List<Minion> members)
    {
        var taken = new HashSet<int>();
        return [.. members.Select(minion => new { avatarID = minion.Id, placement = Column(minion).Concat(back).Concat(middle).Concat(front).First(taken.Add) })];
    }

    static int[] Column(Minion minion) => minion.Type switch { Tank => front, Melee => middle, _ => back };

    /// <summary>As far as somebody has come who plays at this level.</summary>
    static object Raised(Minion minion, int level, Random random)
    {
        var step = Math.Min(2, (int)((level / 50.0) + (random.NextDouble() / 2)));
        return new
        {
            id = minion.Id,
            shardId = minion.ShardId,
            evolutionLevel = step,
            healthUpgradeLevel = Near(level),
            speedUpgradeLevel = Near(level / 2),
            attackUpgradeLevel = Near(level),
            specialUpgradeLevel = Near(level),
            evolutionSpecials = Enumerable.Range(0, step).Select(evolution => new { special = random.Next(2), evolution, level = level / 10 }).ToList(),
        };

        int Near(int usual) => Math.Max(0, usual + random.Next(-2, 3));
    }

    static T Pick<T>(List<T>? offered, int index, T without) => offered is { Count: > 0 } ? offered[index % offered.Count] : without;

    sealed record ProfileSection(
        [property: JsonPropertyName("firstnames")] List<string>? FirstNames,
        [property: JsonPropertyName("secondnames")] List<string>? SecondNames,
        [property: JsonPropertyName("profilePictures")] List<int>? Pictures,
        [property: JsonPropertyName("frames")] List<int>? Frames);

    sealed record MinionsSection([property: JsonPropertyName("avatars")] List<Minion>? Minions);

    sealed record Minion(
        [property: JsonPropertyName("shardId")] int ShardId,
        [property: JsonPropertyName("evolutionStep")] int Step,
        [property: JsonPropertyName("type")] int Type,
        [property: JsonPropertyName("ingameReceivable")] bool IsWinnable,
        [property: JsonPropertyName("premium")] bool IsPremium)
    {
        /// <summary>A neighbour has each minion once.</summary>
        public string Id => ShardId.ToString(CultureInfo.InvariantCulture);
    }
}
