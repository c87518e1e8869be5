namespace Brindlefog;

public sealed class TrapGenerator(TrapsConfig config, RandomGenerator chance)
{
    public TrapsConfig Config => config;

    /// <summary>A kind of trap by the weights of the kinds.</summary>
    public TrapConfig Generate()
    {
        var traps = config.Traps.OrderByDescending(trap => trap.Probability).ToList();
        return chance.Pick(traps, trap => trap.Probability) ?? traps[0];
    }
}
