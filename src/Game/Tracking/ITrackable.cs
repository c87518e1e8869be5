namespace Brindlefog;

/// <summary>A milestone of a player that the makers of the game want to count.</summary>
public interface ITrackable
{
    /// <summary>Key of its token in <see cref="AnalyticsSettings.Tokens"/>. A milestone without a token is never sent.</summary>
    string Event { get; }
}
