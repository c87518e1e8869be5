namespace Brindlefog;

/// <param name="Group">The heading above its button.</param>
/// <param name="Name">The text on its button.</param>
/// <param name="Use">Receives the number that was typed.</param>
public sealed record Cheat(string Group, string Name, Action<int> Use);
