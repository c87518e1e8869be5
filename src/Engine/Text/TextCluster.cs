namespace Engine;

/// <summary>The smallest part of a text that is placed as a whole: a letter with its marks, a ligature, a picture.</summary>
struct TextCluster
{
    public int Start;
    public int End;
    public int FirstGlyph;
    public int GlyphCount;

    /// <summary>Width at size 1.</summary>
    public float Advance;

    /// <summary>Position in the list of spans.</summary>
    public int Span;

    /// <summary>Position in the list of fonts.</summary>
    public short Face;
    public byte Level;
    public TextClusterKind Kind;
    public bool MayBreakAfter;
}
