namespace Brindlefog;

/// <summary>A minion that is chosen for a mission, and the squads that it would leave.</summary>
public sealed record AvatarAssignment(IAvatar Avatar, IReadOnlyList<int> SquadIds);
