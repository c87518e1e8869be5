namespace Engine;

/// <summary>A placed cluster: glyphs, a picture in a box, or an empty box for a character that no font has.</summary>
struct PlacedCluster
{
    /// <summary>Position of its first character in the text without tags.</summary>
    public int Index;
    public SKColor? Color;
    public float Size;
    public FontFace? Face;
    public bool Italic;
    public int FirstGlyph;
    public int GlyphCount;
    public Picture? Sprite;
    public SKRect Box;
    public SKRect Underline;
}
