namespace Brindlefog;

/// <summary>A milestone on a player's way that the makers of the game would like to count.</summary>
public interface ITrackable
{
    /// <summary>The name under which the settings have its token. What has none there is never told.</summary>
    string Event { get; }
}
