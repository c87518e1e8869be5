namespace Brindlefog.Balance;

/// <summary>The squad that the road expects at a stage: first the companions of every player, later simulated squads.</summary>
sealed class ExpectedSquad(ConfigData config, Veterans veterans)
{
    const int LargestSquad = 9, FirstVeterans = 121;

    /// <summary>On the first stages a new minion isn't used for this many fights, because players don't think of it at once.</summary>
    const int FirstStages = 10, FightsAtHome = 2;

    /// <summary>The minions that everybody gets, and the stage after whose first win each one joins.</summary>
    public static readonly (string Name, int JoinsAfter)[] Companions =
    [
        ("Nibknuckle", 0), ("Tonka", 0), ("Pipsling", 2), ("Dunderpot", 6), ("Boohilda", 9), ("Filchfur", 12), ("Hopsnipe", 16),
        ("Toastfang", 21), ("Cobblethud", 27),
    ];

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(config.Artefacts));

    /// <param name="level">Of all upgrades. What survives a reset is added.</param>
    public ISquad Build(Battleground ground, double stage, double level)
    {
        var random = ground.Random;
        List<Avatar> members = stage < FirstVeterans
            ? [.. Members(stage, random).Select(shardId => generator.Generate(new AvatarData
            {
                ShardId = shardId, EvolutionLevel = random.Spread(Curve.StepAt(stage)), EvolutionSpecials = [new(random.Range(0, 2), 0, 0), new(random.Range(0, 2), 1, 0)],
            }))]
            : veterans.At(stage, random).ConvertAll(generator.Generate);
        var worn = members.Average(minion => Curve.LevelsOf(1 + minion.Artefacts.Sum(artefact => artefact.Health + artefact.Attack) / 2));
        var asked = level + Curve.LastingAt(stage) - worn;
        // The highest level. The rest is help, and luck in another try.
        var taught = Math.Min(asked, generator.Costs.MaxLevel);
        var help = (float)Curve.GrowthOf(asked - taught);
        var group = new AvatarGroupData();
        foreach (var minion in members)
        {
            var own = random.Spread(taught);
            minion.UpgradeHealth(own);
            minion.UpgradeAttack(own);
            minion.UpgradeSpecial(own);
            minion.UpgradeSpeed(Curve.SpeedAt(stage, own));
            Formation.Place(minion, group);
        }
        return new SquadGenerator(generator, ground, () => new(help, 1, help, help)).Generate(members, group, true);
    }

    IEnumerable<int> Members(double stage, RandomGenerator random)
    {
        var joined = Companions.Where(companion => companion.JoinsAfter == 0 || companion.JoinsAfter + (stage <= FirstStages ? FightsAtHome : 0) < stage)
            .Select(companion => generator.NameToShardId(companion.Name, 0));
        if (stage <= 40)
            return joined;
        // Every twenty stages a rarer minion replaces an early one.
        var newcomers = (int)Math.Min(LargestSquad, (stage - 40) / 20 + 1);
        return generator.ReceivableConfigs
            .Where(minion => minion is { EvolutionLevel: 0, Rarity: not (Rarity.Common or Rarity.Epic) })
            .OrderBy(_ => random.Value())
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(LargestSquad / 2)).OrderBy(_ => random.Value())
            .Take(newcomers).Select(minion => minion.ShardId)
            .Concat(joined.OrderBy(_ => random.Value()).Take(LargestSquad - newcomers));
    }
}
