namespace Engine;

/// <summary>Returns the colour of one character.</summary>
/// <param name="index">Position in the text without tags.</param>
/// <param name="color">Its colour by style and tags.</param>
public delegate SKColor CharacterColor(int index, SKColor color);
