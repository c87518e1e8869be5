namespace Brindlefog;

/// <summary>A store or service that shows achievements of its own.</summary>
public interface IPlatformAchievementHandler
{
    /// <param name="id">Id of the chain.</param>
    /// <param name="delta">The amount that was just added.</param>
    /// <param name="total">The total, at most what the last step requires.</param>
    void UpdateAchievement(string id, int delta, int total);
}
