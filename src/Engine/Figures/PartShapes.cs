namespace Engine;

/// <summary>What a part of a figure covers, without any of its colours.</summary>
/// <param name="Itself">As narrow as holds all of it.</param>
/// <param name="Outline">With the line around it, which leaves out its glow.</param>
sealed record PartShapes(SKPath Itself, SKPath Outline);
