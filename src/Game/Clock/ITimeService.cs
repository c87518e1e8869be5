namespace Brindlefog;

/// <summary>The game's clock for those who only look at it.</summary>
public interface ITimeService
{
    DateTime Now { get; }

    /// <inheritdoc cref="GameTime.ToUserTime"/>
    DateTime ToUserTime(DateTime time);
}
