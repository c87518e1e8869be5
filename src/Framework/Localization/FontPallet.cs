namespace Brindlefog.Framework;

/// <summary>The font of a language, with one weight for normal and one for emphasized text.</summary>
public sealed record FontPallet(string Family, int BasicWeight, int EmphasizedWeight);
