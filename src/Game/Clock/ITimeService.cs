namespace Brindlefog;

/// <summary>Read-only access to the game's clock.</summary>
public interface ITimeService
{
    DateTime Now { get; }

    /// <inheritdoc cref="GameTime.ToUserTime"/>
    DateTime ToUserTime(DateTime time);
}
