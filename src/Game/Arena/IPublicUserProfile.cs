namespace Brindlefog;

/// <summary>A player as guilds and the chat name him.</summary>
public interface IPublicUserProfile
{
    string DisplayName { get; }
}
