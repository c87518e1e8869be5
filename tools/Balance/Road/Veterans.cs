using System.Collections.Concurrent;

namespace Brindlefog.Balance;

/// <summary>Simulated players, two hours a day: their squads at every tenth stage, with artefacts and skills.</summary>
sealed class Veterans
{
    const int Lives = 12, LongestLife = 100, Stages = 10;

    /// <summary>For each life, the squad at every tenth stage.</summary>
    readonly IReadOnlyList<IReadOnlyList<List<AvatarData>>> squads;

    Veterans(IReadOnlyList<IReadOnlyList<List<AvatarData>>> squads) => this.squads = squads;

    public static async Task<Veterans> Meet(ConfigData config)
    {
        var rivals = await Rivals.Meet(config);
        return new([.. Partitioner.Create(Enumerable.Range(1, Lives).ToList(), EnumerablePartitionerOptions.NoBuffering).AsParallel()
            .Select(seed => Live(new(config, seed, schedule: PlaySchedule.Daily, rivals: rivals)))]);
    }

    /// <summary>A random one of these squads, without its upgrades.</summary>
    public List<AvatarData> At(double stage, RandomGenerator random)
    {
        var life = squads[random.Range(0, squads.Count)];
        return life[Math.Min(life.Count - 1, (int)(stage / Stages))].ConvertAll(minion => new AvatarData
        {
            ShardId = minion.ShardId,
            EvolutionLevel = minion.EvolutionLevel,
            EvolutionSpecials = minion.EvolutionSpecials,
            Artefacts = [.. minion.Artefacts],
            UnlockedArtefactSlots = minion.UnlockedArtefactSlots,
            WasSplit = minion.WasSplit,
        });
    }

    static List<List<AvatarData>> Live(Player player)
    {
        var squads = new List<List<AvatarData>>();
        player.LiveUntil(() =>
        {
            while (player.Raid.MaxStageIndex >= squads.Count * Stages)
            {
                var names = player.Squad.Select(minion => minion.Id).ToHashSet();
                squads.Add([.. player.Save().Clone().Avatars.Avatars.Where(minion => names.Contains(minion.Id))]);
            }
            return player.Age >= LongestLife * PlaySchedule.Day || player.Raid.MaxStageIndex >= player.Raid.StageCount;
        });
        return squads;
    }
}
