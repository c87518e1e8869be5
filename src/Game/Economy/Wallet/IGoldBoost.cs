namespace Brindlefog;

/// <summary>What starting over has earned the player.</summary>
public interface IGoldBoost
{
    /// <summary>More gold, in percent.</summary>
    float GoldBoost { get; }
}
