/*
 * Plays simulated players along the main road and keeps snapshots of their squads, from which At
 * draws one for a stage. Simulate loads the rivals that the players share, then runs CollectSquads
 * for each seed in parallel. After that the snapshots are only read, and At builds new AvatarData
 * with its own artefact lists.
 */
using System.Collections.Concurrent;

namespace Brindlefog.Balance;

/// <summary>The squads of simulated players who play two hours a day, at every tenth stage, with artefacts and skills.</summary>
sealed class Veterans
{
    const int Players = 12, MaxDays = 100, StagesBetweenSquads = 10;

    /// <summary>For each player, the squad at every tenth stage.</summary>
    readonly IReadOnlyList<IReadOnlyList<List<AvatarData>>> squads;

    Veterans(IReadOnlyList<IReadOnlyList<List<AvatarData>>> squads) => this.squads = squads;

    public static async Task<Veterans> Simulate(ConfigData config)
    {
        var rivals = await Rivals.Load(config);
        return new([.. Partitioner.Create(Enumerable.Range(1, Players).ToList(), EnumerablePartitionerOptions.NoBuffering).AsParallel()
            .Select(seed => CollectSquads(new(config, seed, schedule: PlaySchedule.Daily, rivals: rivals)))]);
    }

    /// <summary>A random one of these squads, without its upgrades.</summary>
    public List<AvatarData> At(double stage, RandomGenerator random)
    {
        var ofPlayer = squads[random.Range(0, squads.Count)];
        // Stage 25 gives index 2, the squad from stage 20. Stages beyond a player's last squad get
        // that last one.
        return ofPlayer[Math.Min(ofPlayer.Count - 1, (int)(stage / StagesBetweenSquads))].ConvertAll(minion => new AvatarData
        {
            ShardId = minion.ShardId,
            EvolutionLevel = minion.EvolutionLevel,
            EvolutionSpecials = minion.EvolutionSpecials,
            Artefacts = [.. minion.Artefacts],
            UnlockedArtefactSlots = minion.UnlockedArtefactSlots,
            WasSplit = minion.WasSplit,
        });
    }

    static List<List<AvatarData>> CollectSquads(Player player)
    {
        var squads = new List<List<AvatarData>>();
        player.LiveUntil(() =>
        {
            // One call can pass several tens: at index 20 with one squad stored, two are added, so
            // that squad i stays the one for stage 10 * i.
            while (player.Raid.MaxStageIndex >= squads.Count * StagesBetweenSquads)
            {
                var ids = player.Squad.Select(minion => minion.Id).ToHashSet();
                squads.Add([.. player.Save().Clone().Avatars.Avatars.Where(minion => ids.Contains(minion.Id))]);
            }
            return player.Age >= MaxDays * PlaySchedule.Day || player.Raid.MaxStageIndex >= player.Raid.StageCount;
        });
        return squads;
    }
}
