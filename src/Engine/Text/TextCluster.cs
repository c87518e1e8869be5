namespace Engine;

/// <summary>The smallest part of a text that is placed as a whole: a letter with its accents, a ligature or a picture.</summary>
struct TextCluster
{
    /// <summary>Position of its first character in <see cref="ShapedText.Text"/>.</summary>
    public int Start;

    /// <summary>Position after its last character.</summary>
    public int End;

    /// <summary>Index in <see cref="ShapedText.Glyphs"/>.</summary>
    public int FirstGlyph;
    public int GlyphCount;

    /// <summary>Width at size 1.</summary>
    public float Advance;

    /// <summary>Index in <see cref="ShapedText.Spans"/>.</summary>
    public int Span;

    /// <summary>Index in <see cref="ShapedText.Faces"/>.</summary>
    public short Face;

    /// <summary>The direction, as a level of <see cref="Bidi"/>.</summary>
    public byte Level;
    public TextClusterKind Kind;
    public bool MayBreakAfter;

    /// <summary>Whether no font has the character, so that a box is drawn in its place.</summary>
    public bool IsMissing;
}
