namespace Brindlefog.Framework;

/// <summary>The two fonts of a language: one to read, one for what should stand out.</summary>
public sealed record FontPallet(string Family, int BasicWeight, int EmphasizedWeight);
