namespace Brindlefog;

/// <summary>The traps that the player owns, and the workshop that makes them.</summary>
public sealed class Traps(TrapsData data, TrapGenerator generator) : ViewModel, ITraps, ITrapStock
{
    public TrapsData Data => data;

    public TrapsConfig Config => generator.Config;

    public bool HasAnyTrap => data.HasAnyTrap;

    public void GainTrap(RewardTrapConfig trap)
    {
        data.AddTrap(trap.ID, trap.Amount);
        onPropertyChanged(nameof(GainTrap));
    }

    public TrapConfig? Find(int id) => Config.Traps.FirstOrDefault(trap => trap.Id == id);

    public TrapConfig GenerateRandomTrap() => generator.Generate();
}
