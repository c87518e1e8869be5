namespace Brindlefog;

/// <summary>The player's traps, as a fight takes them.</summary>
public interface ITraps
{
    TrapsData Data { get; }

    TrapsConfig Config { get; }
}
