namespace Brindlefog.Balance;

/// <summary>
/// Builds the squad that the road expects at a stage: at first with the minions that all players get, later with those of simulated players.
/// </summary>
sealed class ExpectedSquad(ConfigData config, Veterans veterans)
{
    const int MaxSquadSize = 9;

    /// <summary>From this stage on, the squads are those of simulated players.</summary>
    const int FirstVeteranStage = 121;

    /// <summary>On the first stages, a new minion isn't in the squad for this many fights, because players don't notice it at once.</summary>
    const int FirstStages = 10, FightsBeforeUse = 2;

    /// <summary>The minions that all players get, and the stage after whose first win each one joins.</summary>
    public static readonly (string Name, int JoinsAfter)[] Companions =
    [
        ("Nibknuckle", 0), ("Tonka", 0), ("Pipsling", 2), ("Dunderpot", 6), ("Boohilda", 9), ("Filchfur", 12), ("Hopsnipe", 16),
        ("Toastfang", 21), ("Cobblethud", 27),
    ];

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(config.Artefacts));

    /// <param name="level">The level of all upgrades. The squad also gets what survives a reset.</param>
    public ISquad Build(Battleground ground, double stage, double level)
    {
        var random = ground.Random;
        List<Avatar> members = stage < FirstVeteranStage
            ? [.. ChooseMembers(stage, random).Select(shardId => generator.Generate(new AvatarData
            {
                ShardId = shardId,
                EvolutionLevel = random.RoundRandomly(Curve.StepAt(stage)),
                EvolutionSpecials = [new(random.Range(0, 2), 0, 0), new(random.Range(0, 2), 1, 0)],
            }))]
            : veterans.At(stage, random).ConvertAll(generator.Generate);
        var artefactLevels = members.Average(minion => Curve.LevelsOf(1 + minion.Artefacts.Sum(artefact => artefact.Health + artefact.Attack) / 2));
        var requiredLevel = level + Curve.LastingAt(stage) - artefactLevels;
        // What exceeds the highest level stands for boosts, traps and luck in another try.
        var upgradeLevel = Math.Min(requiredLevel, generator.Costs.MaxLevel);
        var help = (float)Curve.GrowthOf(requiredLevel - upgradeLevel);
        var group = new AvatarGroupData();
        foreach (var minion in members)
        {
            var minionLevel = random.RoundRandomly(upgradeLevel);
            minion.UpgradeHealth(minionLevel);
            minion.UpgradeAttack(minionLevel);
            minion.UpgradeSpecial(minionLevel);
            minion.UpgradeSpeed(Curve.SpeedAt(stage, minionLevel));
            Formation.Place(minion, group);
        }
        return new SquadGenerator(generator, ground, () => new(help, 1, help, help)).Generate(members, group, true);
    }

    IEnumerable<int> ChooseMembers(double stage, RandomGenerator random)
    {
        var fightsBeforeUse = stage <= FirstStages ? FightsBeforeUse : 0;
        var companions = Companions.Where(companion => companion.JoinsAfter == 0 || companion.JoinsAfter + fightsBeforeUse < stage)
            .Select(companion => generator.NameToShardId(companion.Name, 0));
        if (stage <= 40)
            return companions;
        // Every twenty stages a rarer minion replaces an early one.
        var newcomers = (int)Math.Min(MaxSquadSize, (stage - 40) / 20 + 1);
        return generator.ReceivableConfigs
            .Where(minion => minion is { EvolutionLevel: 0, Rarity: not (Rarity.Common or Rarity.Epic) })
            .OrderBy(_ => random.Value())
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(MaxSquadSize / 2)).OrderBy(_ => random.Value())
            .Take(newcomers).Select(minion => minion.ShardId)
            .Concat(companions.OrderBy(_ => random.Value()).Take(MaxSquadSize - newcomers));
    }
}
