namespace Brindlefog;

/// <summary>The player's traps, as a fight needs them.</summary>
public interface ITraps
{
    TrapsData Data { get; }

    TrapsConfig Config { get; }
}
