/*
 * Draws random trap kinds from the configured list.
 */
namespace Brindlefog;

public sealed class TrapGenerator(TrapsConfig config, RandomGenerator random)
{
    public TrapsConfig Config => config;

    /// <summary>A random kind, weighted by <see cref="TrapConfig.Probability"/>.</summary>
    public TrapConfig Generate()
    {
        var traps = config.Traps.OrderByDescending(trap => trap.Probability).ToList();
        // Falls back to the most probable kind, so at least one must be configured.
        return random.Pick(traps, trap => trap.Probability) ?? traps[0];
    }
}
