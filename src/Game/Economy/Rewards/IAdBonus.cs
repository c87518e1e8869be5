namespace Brindlefog;

/// <summary>What an advertisement has earned the player for a while.</summary>
public interface IAdBonus
{
    bool IsActive { get; }

    /// <summary>In percent.</summary>
    float BonusFactor { get; }
}
