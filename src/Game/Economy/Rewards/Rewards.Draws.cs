namespace Brindlefog;

public sealed partial class Rewards
{
    /// <summary>
    /// Draws one entry by weight, or returns all if none has a weight. A seed makes the draw repeatable, and reseeds
    /// <see cref="RandomGenerator.Shared"/>.
    /// </summary>
    public static IReadOnlyList<T> randomWeighted<T>(IEnumerable<T>? entries, int? seed = null) where T : IWeightable
    {
        List<T> all = [.. entries ?? []];
        return all.Exists(entry => entry.Weight != 0) ? [Draw(all, seed)] : all;
    }

    /// <summary>Returns one drawn entry of those with a weight, and after it all entries without one.</summary>
    public static IReadOnlyList<T> SurpriseMe<T>(IEnumerable<T>? entries) where T : IWeightable
    {
        List<T> all = [.. entries ?? []];
        var weighted = all.FindAll(entry => entry.Weight > 0);
        return weighted.Count > 0 ? [Draw(weighted, seed: null), .. all.Where(entry => entry.Weight == 0)] : all;
    }

    static T Draw<T>(List<T> entries, int? seed) where T : IWeightable
    {
        if (seed is { } value)
            RandomGenerator.Shared.Seed(value);
        // Only negative weights can leave no entry.
        return RandomGenerator.Shared.Pick(entries, entry => entry.Weight) ?? entries[^1];
    }
}
