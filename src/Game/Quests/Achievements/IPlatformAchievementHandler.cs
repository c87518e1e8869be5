namespace Brindlefog;

/// <summary>A shop of games or a service that shows achievements of its own.</summary>
public interface IPlatformAchievementHandler
{
    /// <param name="id">Of the chain.</param>
    /// <param name="delta">What has just been added.</param>
    /// <param name="total">What was counted so far, at most what the last step asks for.</param>
    void UpdateAchievement(string id, int delta, int total);
}
