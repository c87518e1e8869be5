using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>
/// Which minions are worth having: random squads of all winnable ones fight at equal levels and evolution steps, and each minion shares
/// the result of its squad. 50 % is average.
/// </summary>
sealed class MinionReport(AvatarsConfig cast)
{
    const int SquadSize = 5;
    const float FightDuration = 120;

    readonly AvatarGenerator generator = new(cast, new ArtefactGenerator(new ArtefactsConfig()));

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

    static void Print(string title, IEnumerable<IGrouping<string, Result>> groups, int? ends = null)
    {
        var lines = groups.Select(group => (group.Key, Score: group.Average(result => result.Score)))
            .OrderByDescending(line => line.Score)
            .Select(line => string.Create(CultureInfo.InvariantCulture, $"{line.Score,6:P0} {line.Key}")).ToList();
        Console.WriteLine($"{title}:");
        foreach (var row in (ends is { } few ? [.. lines.Take(few), .. lines.TakeLast(few)] : lines).Chunk(3))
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
        return [.. Share(ownChoices, score), .. Share(enemyChoices, 1 - score)];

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

        static IEnumerable<Result> Share(List<(int ShardId, ActionType? Choice)> members, double score) =>
            members.Select(member => new Result(member.ShardId, member.Choice, score));
    }

    sealed record Result(int ShardId, ActionType? Choice, double Score);
}
