using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Shows whether traps help: the expected squad fights a stage without traps, and with one of each kind.</summary>
sealed class TrapReport(ConfigData config, Veterans veterans)
{
    static readonly int[] roadStages = [10, 40, 80, 120, 160], eventStages = [5, 15, 25, 30, 40];

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(config.Artefacts));
    readonly ExpectedSquad expectedSquad = new(config, veterans);

    public void Print(int count)
    {
        Print("main road", roadStages, stage => [config.Raids.MainRaid.Stages[stage - 1]], stage => (stage, Curve.LevelAt(stage)), count);
        Print("events", eventStages, stage => [.. config.Raids.EventRaids.Select(raid => raid.Stages[stage - 1])],
            stage => (RoadWriter.EventPace * stage, Curve.EventLevelAt(stage)), count);
    }

    /// <param name="find">Gets the configurations of a stage, one for each raid.</param>
    /// <param name="expect">Gets the squad that a stage expects: the stage of the main road where players have it, and its level.</param>
    /// <param name="count">Number of fights for each result.</param>
    void Print(string title, int[] stages, Func<int, RaidStageConfig[]> find, Func<int, (int RoadStage, double Level)> expect, int count)
    {
        Console.WriteLine($"{"fights won, " + title,-28}{string.Concat(stages.Select(stage => $"{stage,8}"))}");
        foreach (var trap in config.Traps.Traps.Prepend(null))
        {
            var wins = stages.Select(stage => Enumerable.Range(0, count).AsParallel()
                .Average(seed => IsWon(find(stage), expect(stage), trap, seed) ? 1.0 : 0));
            var columns = wins.Select(fraction => string.Create(CultureInfo.InvariantCulture, $"{fraction,8:P0}"));
            Console.WriteLine($"{trap?.Attack.EffectType.ToString() ?? "without a trap",-28}{string.Concat(columns)}");
        }
    }

    bool IsWon(RaidStageConfig[] stages, (int RoadStage, double Level) expected, TrapConfig? trapConfig, int seed)
    {
        var stage = stages[seed % stages.Length];
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        // A little weaker than expected, otherwise traps could hardly improve the result.
        var own = expectedSquad.Build(ground, expected.RoadStage, expected.Level * 0.97);
        var traps = new List<ITrap>();
        if (trapConfig is not null)
        {
            var trap = new Trap(ground, trapConfig, stage.Level);
            trap.Place(1);
            trap.MoveTo(Battleground.GetUnitPosition(1, true) with { Y = 0 });
            traps.Add(trap);
        }
        var battle = Simulation.Run(ground, own, squads.Generate(stage, seed), RoadWriter.FightDuration, fight => fight.UpdateTraps(traps));
        return battle.BattleResult.IsPlayerWinner;
    }
}
