namespace Engine;

/// <summary>The colour of one character.</summary>
/// <param name="index">Position in the text without tags.</param>
/// <param name="color">The colour that it has by its style and tags.</param>
public delegate SKColor CharacterColor(int index, SKColor color);
