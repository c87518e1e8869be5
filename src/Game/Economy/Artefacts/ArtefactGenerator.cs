namespace Brindlefog;

/// <summary>
/// Creates artefacts. The same seed always gives the same artefact except for its id, so that a reward can be shown first and
/// given later. Reseeds <see cref="RandomGenerator.Shared"/>.
/// </summary>
public sealed class ArtefactGenerator(ArtefactsConfig config)
{
    public ArtefactProgressionConfig CostConfig => config.Progression;

    public Artefact Generate(ArtefactData data) => new(data, CostConfig);

    /// <summary>Copies the saved data, including the id.</summary>
    public ArtefactData Generate(Artefact artefact)
    {
        var data = artefact.Data;
        return new ArtefactData(
            data.Id, data.Name, data.BaseType, data.Rarity, data.Health, data.Speed, data.Attack, data.Special, data.Level);
    }

    /// <summary>Null if no rarity is configured.</summary>
    public ArtefactData? Generate(int seed)
    {
        RandomGenerator.Shared.Seed(seed);
        // Keep this order: the result of a saved seed depends on it.
        var rarities = config.Rarities.OrderByDescending(rarity => rarity.Probability).ToList();
        return RandomGenerator.Shared.Pick(rarities, rarity => rarity.Probability) is { } drawn ? Generate(drawn) : null;
    }

    /// <summary>Null if the rarity isn't configured.</summary>
    public ArtefactData? Generate(int seed, Rarity rarity)
    {
        RandomGenerator.Shared.Seed(seed);
        return config.Rarities.FirstOrDefault(entry => entry.Rarity == rarity) is { } entry ? Generate(entry) : null;
    }

    /// <summary>Draws from <see cref="RandomGenerator.Shared"/> without reseeding it. Null if a part isn't configured.</summary>
    public ArtefactData? Generate(ArtefactsConfig.RarityConfig rarity)
    {
        // AsEnumerable makes Random draw once for each element. On a list it draws once in all, which would change the
        // results of saved seeds.
        var prefix = config.Prefixes.AsEnumerable().Random();
        var suffix = config.Suffixes.AsEnumerable().Random();
        var item = config.FilteredBases(rarity.Rarity == Rarity.Epic).Random();
        if (prefix is null || suffix is null || item is null)
        {
            Log.Error($"The configuration lacks a prefix, a suffix or an item for artefacts of rarity {rarity.Rarity}.");
            return null;
        }
        ArtefactsConfig.AffixConfig[] parts = [prefix, suffix, item];
        var health = Roll(part => part.HealthMin, part => part.HealthMax);
        var speed = Roll(part => part.SpeedMin, part => part.SpeedMax);
        var attack = Roll(part => part.AttackMin, part => part.AttackMax);
        var special = Roll(part => part.SpecialMin, part => part.SpecialMax);
        return new ArtefactData(
            string.Join(';', rarity.Name, prefix.Name, item.Name, suffix.Name),
            item.Type, rarity.Rarity, health, speed, attack, special, level: 1);

        int Roll(Func<ArtefactsConfig.AffixConfig, int> minimum, Func<ArtefactsConfig.AffixConfig, int> maximum) =>
            (int)MathF.Floor(rarity.Factor * RandomGenerator.Shared.Range(parts.Sum(minimum), parts.Sum(maximum) + 1));
    }
}
