using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Whether traps are worth it: the expected squad fights each stage without and with one of each kind.</summary>
sealed class TrapReport(ConfigData config, Veterans veterans)
{
    static readonly int[] roadStages = [10, 40, 80, 120, 160], eventStages = [5, 15, 25, 30, 40];

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(config.Artefacts));
    readonly ExpectedSquad players = new(config, veterans);

    public void Print(int count)
    {
        Print("main road", roadStages, stage => [config.Raids.MainRaid.Stages[stage - 1]], stage => (stage, Curve.LevelAt(stage)), count);
        Print("events", eventStages, stage => [.. config.Raids.EventRaids.Select(raid => raid.Stages[stage - 1])],
            stage => (RoadWriter.EventPace * stage, Curve.EventLevelAt(stage)), count);
    }

    void Print(string title, int[] stages, Func<int, RaidStageConfig[]> find, Func<int, (int Place, double Level)> expect, int count)
    {
        Console.WriteLine($"{"fights won, " + title,-28}{string.Concat(stages.Select(stage => $"{stage,8}"))}");
        foreach (var trap in config.Traps.Traps.Prepend(null))
        {
            var shares = stages.Select(stage => Enumerable.Range(0, count).AsParallel()
                .Average(seed => IsWon(find(stage), expect(stage), trap, seed) ? 1.0 : 0));
            Console.WriteLine($"{trap?.Attack.EffectType.ToString() ?? "without a trap",-28}{string.Concat(shares.Select(share => string.Create(CultureInfo.InvariantCulture, $"{share,8:P0}")))}");
        }
    }

    bool IsWon(RaidStageConfig[] stages, (int Place, double Level) expected, TrapConfig? trapConfig, int seed)
    {
        var stage = stages[seed % stages.Length];
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        // A little weaker than expected, otherwise there would be nothing to win.
        var own = players.Build(ground, expected.Place, expected.Level * 0.97);
        var traps = new List<ITrap>();
        if (trapConfig is not null)
        {
            var trap = new Trap(ground, trapConfig, stage.Level);
            trap.Place(1);
            trap.MoveTo(Battleground.GetUnitPosition(1, true) with { Y = 0 });
            traps.Add(trap);
        }
        return Simulation.Run(ground, own, squads.Generate(stage, seed), RoadWriter.FightDuration, fight => fight.UpdateTraps(traps)).BattleResult.IsPlayerWinner;
    }
}
