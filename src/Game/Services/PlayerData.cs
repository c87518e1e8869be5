/*
 * Defines small types for facts about the player and the generic interfaces through which services
 * provide them. The type argument identifies the provider, which lets PlayerDataUtility find it
 * from the data type alone.
 */
namespace Brindlefog;

/// <summary>Data about the player that services can request.</summary>
public interface IPlayerData;

public readonly record struct UserId(string Id) : IPlayerData;

public readonly record struct SupportId(string Id) : IPlayerData;

public readonly record struct PlayerLevel(int Value) : IPlayerData;

/// <summary>
/// Roles are compared by Id, so new UserRole(0) equals Live.
/// </summary>
public sealed record UserRole(int Id) : IPlayerData
{
    public static readonly UserRole Live = new(0);
    public static readonly UserRole Test = new(1);
    public static readonly UserRole Editor = new(2);
}

public interface IPlayerDataProvider<T> : IService where T : IPlayerData
{
    T Value { get; }
}

public interface INotifyPlayerDataProvider<T> : IPlayerDataProvider<T> where T : IPlayerData
{
    event Action<T>? ValueChanged;
}

/// <summary>Treats everybody as a normal player.</summary>
public sealed class DefaultUserRoleProvider : IPlayerDataProvider<UserRole>
{
    public UserRole Value => UserRole.Live;
}
