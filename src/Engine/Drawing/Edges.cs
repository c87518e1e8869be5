namespace Engine;

/// <summary>Widths along the four sides of a box.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all)
    {
    }

    public Edges(float sides, float topAndBottom) : this(sides, topAndBottom, sides, topAndBottom)
    {
    }
}
