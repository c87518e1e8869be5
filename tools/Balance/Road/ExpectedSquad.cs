namespace Brindlefog.Balance;

/// <summary>The kind of squad that the road expects at a stage: first the companions of the first hour, later a mixture.</summary>
sealed class ExpectedSquad(AvatarGenerator generator)
{
    const int LargestSquad = 9, FirstEpics = 120;

    /// <summary>On the first stages somebody new sits at home for so many fights before the player thinks of it.</summary>
    const int FirstStages = 10, FightsAtHome = 2;

    /// <summary>The friends of the first hour, and the stage after whose first win each has joined.</summary>
    public static readonly (string Name, int JoinsAfter)[] Companions =
    [
        ("Nibknuckle", 0), ("Tonka", 0), ("Pipsling", 2), ("Dunderpot", 6), ("Boohilda", 9), ("Filchfur", 12), ("Hopsnipe", 16),
        ("Toastfang", 21), ("Cobblethud", 27),
    ];

    public ISquad Build(SquadGenerator squads, double stage, double level, RandomGenerator chance)
    {
        var group = new AvatarGroupData();
        var avatars = new List<IAvatar>();
        // What lies beyond the highest level is worn, too: so it stands for help, traps and the luck of the fiftieth try.
        var taught = Math.Min(level, generator.Costs.MaxLevel);
        var artefacts = (int)(100 * Curve.GrowthOf(Curve.LastingAt(stage) + level - taught)) - 100;
        foreach (var shardId in Members(stage, chance))
        {
            var own = chance.Spread(taught);
            var skills = chance.Spread(Curve.SkillsAt(stage));
            var avatar = generator.Generate(shardId, chance.Spread(Curve.StepAt(stage)), own, Curve.SpeedAt(stage, own), own, own,
                [new(chance.Range(0, 2), 0, skills), new(chance.Range(0, 2), 1, skills)]);
            SquadGenerator.Equip(avatar, new() { Health = artefacts, Attack = artefacts, Special = artefacts });
            Formation.Place(avatar, group);
            avatars.Add(avatar);
        }
        return squads.Generate(avatars, group, true);
    }

    IEnumerable<int> Members(double stage, RandomGenerator chance)
    {
        var joined = Companions.Where(companion => companion.JoinsAfter == 0 || companion.JoinsAfter + (stage <= FirstStages ? FightsAtHome : 0) < stage)
            .Select(companion => generator.NameToShardId(companion.Name, 0));
        if (stage <= 40)
            return joined;
        // Every twenty stages somebody rare takes the place of an old friend, and later on mostly somebody epic.
        var newcomers = (int)Math.Min(LargestSquad, (stage - 40) / 20 + 1);
        return generator.ReceivableConfigs
            .Where(minion => minion.EvolutionLevel == 0 && minion.Rarity != Rarity.Common && (stage > FirstEpics || minion.Rarity != Rarity.Epic))
            .OrderBy(minion => chance.Value() * (minion.Rarity == Rarity.Epic ? 1 : 3))
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(LargestSquad / 2)).OrderBy(_ => chance.Value())
            .Take(newcomers).Select(minion => minion.ShardId)
            .Concat(joined.OrderBy(_ => chance.Value()).Take(LargestSquad - newcomers));
    }
}
