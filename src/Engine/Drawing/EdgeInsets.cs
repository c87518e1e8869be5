namespace Engine;

/// <summary>Widths along the four sides of a box.</summary>
public readonly record struct EdgeInsets(float Left, float Top, float Right, float Bottom)
{
    public EdgeInsets(float all) : this(all, all, all, all)
    {
    }

    public EdgeInsets(float sides, float topAndBottom) : this(sides, topAndBottom, sides, topAndBottom)
    {
    }
}
