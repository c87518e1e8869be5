namespace Engine;

/// <summary>A placed cluster: glyphs, a picture in a box, or an empty box for a character that no font has.</summary>
struct PlacedCluster
{
    /// <summary>Position of its first character in the text without tags.</summary>
    public int Index;

    /// <summary>Null for the colour of the text.</summary>
    public SKColor? Color;

    /// <summary>The font size.</summary>
    public float Size;

    /// <summary>Null if <see cref="Box"/> takes the place of glyphs.</summary>
    public FontFace? Face;
    public bool Italic;
    public int FirstGlyph;
    public int GlyphCount;
    public Picture? Sprite;
    public SKRect Box;

    /// <summary>Empty for none.</summary>
    public SKRect Underline;
}
