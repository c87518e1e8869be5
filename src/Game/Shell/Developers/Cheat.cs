namespace Brindlefog;

/// <param name="Group">Under which it stands.</param>
/// <param name="Name">On its button.</param>
/// <param name="Use">With the amount that was typed.</param>
public sealed record Cheat(string Group, string Name, Action<int> Use);
