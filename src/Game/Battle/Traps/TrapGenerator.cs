using Engine.Chance;

namespace Brindlefog.Battle.Traps;

public sealed class TrapGenerator(TrapsConfig config, RandomGenerator chance)
{
    public TrapsConfig Config => config;

    /// <summary>A kind of trap by the weights of the kinds.</summary>
    public TrapConfig Generate()
    {
        var traps = config.Traps.OrderByDescending(trap => trap.Probability).ToList();
        var draw = chance.Range(0, traps.Sum(trap => trap.Probability));
        foreach (var trap in traps)
        {
            if (draw < trap.Probability)
                return trap;
            draw -= trap.Probability;
        }
        return traps[0];
    }
}
