using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Shows which minions are worth having. Random squads of minions that players can win fight at equal levels and evolution steps. The
/// score of a minion is how often its squads win, so 50 % is average.
/// </summary>
sealed class MinionReport(AvatarsConfig cast)
{
    const int SquadSize = 5;
    const float FightDuration = 120;

    readonly AvatarGenerator generator = new(cast, new ArtefactGenerator(new ArtefactsConfig()));

    /// <param name="count">Number of fights.</param>
    public void Print(int count)
    {
        var results = Enumerable.Range(0, count).AsParallel().SelectMany(Fight).ToList();
        var configs = cast.Avatars.Where(avatar => avatar.EvolutionLevel == 0).ToDictionary(avatar => avatar.ShardId);

        Print("Kinds", results.GroupBy(result => $"{configs[result.ShardId].Faction} {configs[result.ShardId].Type}"));
        Print("Rarities", results.GroupBy(result => configs[result.ShardId].Rarity.ToString()));
        Print("Minions", results.GroupBy(result =>
            $"{configs[result.ShardId].Name} ({configs[result.ShardId].Rarity} {configs[result.ShardId].Type})"));
        Print("Skills chosen after an evolution, best and worst", results.Where(result => result.Choice is not null)
            .GroupBy(result => $"{result.Choice} of {configs[result.ShardId].Name}"), 12);
    }

    /// <param name="limit">Number of lines from the top, and as many from the bottom. Null for all.</param>
    static void Print(string title, IEnumerable<IGrouping<string, Result>> groups, int? limit = null)
    {
        var lines = groups.Select(group => (group.Key, Score: group.Average(result => result.Score)))
            .OrderByDescending(line => line.Score)
            .Select(line => string.Create(CultureInfo.InvariantCulture, $"{line.Score,6:P0} {line.Key}")).ToList();
        Console.WriteLine($"{title}:");
        foreach (var row in (limit is { } count ? [.. lines.Take(count), .. lines.TakeLast(count)] : lines).Chunk(3))
            Console.WriteLine("  " + string.Concat(row.Select(line => line.PadRight(44))).TrimEnd());
    }

    IEnumerable<Result> Fight(int seed)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        var candidates = generator.ReceivableShards.ToList();
        var step = ground.Random.Range(0, 3);
        var level = step * 25 + ground.Random.Range(0, 10);
        var (own, ownChoices) = Build(true);
        var (enemies, enemyChoices) = Build(false);
        Simulation.Run(ground, own, enemies, FightDuration);
        var score = own.NormalizedSquadHealth == enemies.NormalizedSquadHealth ? 0.5
            : own.NormalizedSquadHealth > enemies.NormalizedSquadHealth ? 1 : 0;
        return [.. CreateResults(ownChoices, score), .. CreateResults(enemyChoices, 1 - score)];

        (ISquad, List<(int ShardId, ActionType? Choice)>) Build(bool isPlayer)
        {
            var group = new AvatarGroupData();
            var choices = new List<(int, ActionType?)>();
            var avatars = new List<IAvatar>();
            foreach (var shardId in candidates.OrderBy(_ => ground.Random.Value()).Take(SquadSize))
            {
                var avatar = generator.Generate(shardId, step, level, level, level, level,
                    [new(ground.Random.Range(0, 2), 0, level / 10), new(ground.Random.Range(0, 2), 1, level / 10)]);
                avatars.Add(avatar);
                Formation.Place(avatar, group);
                choices.Add((shardId, (step == 2 ? avatar.EvolutionSpecial.EvolutionSpecial2AtCurrentLevel
                    : avatar.EvolutionSpecial.EvolutionSpecial1AtCurrentLevel)?.EffectType));
            }
            return (squads.Generate(avatars, group, isPlayer), choices);
        }

        static IEnumerable<Result> CreateResults(List<(int ShardId, ActionType? Choice)> members, double score) =>
            members.Select(member => new Result(member.ShardId, member.Choice, score));
    }

    /// <param name="Choice">The skill chosen after the last evolution. Null if the minion hasn't evolved.</param>
    /// <param name="Score">1 for a win, 0.5 for a draw, 0 for a defeat.</param>
    sealed record Result(int ShardId, ActionType? Choice, double Score);
}
