namespace Brindlefog;

/// <summary>Somebody who is to go on a mission, and the squads that would be left.</summary>
public sealed record AvatarAssignment(IAvatar Avatar, IReadOnlyList<int> SquadIds);
