namespace Brindlefog;

/// <summary>The bonus on gold that the player has earned by resets.</summary>
public interface IGoldBoost
{
    /// <summary>In percent.</summary>
    float GoldBoost { get; }
}
