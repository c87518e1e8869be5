/*
 * Checks the outline that is traced around a picture and widened by a border. Points on both sides
 * of the expected edge are tested, in the coordinates of the drawing's view box, with its origin
 * in the middle.
 */
namespace Engine.Tests;

public class SilhouetteTests
{
    const float Border = 7;

    /// <summary>A ring beside a block: two shapes, one with a hole.</summary>
    const string Drawing = """
        <svg xmlns="http://www.w3.org/2000/svg" width="200" height="100" viewBox="-100 -50 200 100">
          <circle cx="-50" cy="0" r="30" fill="none" stroke="#000" stroke-width="8"/>
          <path d="M20-30H80V30H20Z" fill="#c00"/>
        </svg>
        """;

    [Fact]
    public void The_silhouette_extends_beyond_the_drawing_by_the_width_of_the_border()
    {
        using var picture = Picture.FromSvg(Drawing)!;
        using var shape = Silhouette.Trace(picture, Border);
        // The ring reaches from radius 26 to 34. With the border its left edge is at -50 - 34 - 7
        // = -91 and its hole keeps a radius of 19. The block grows to 13..87 across and -37..37
        // down.
        SKPoint[] inside = [new(-85, 0), new(-50, 35), new(20, 0), new(80, 0), new(14, 0), new(50, -36), new(-90, 0)];
        SKPoint[] outside = [new(-50, 0), new(-94, 0), new(-50, 45), new(9, 0), new(50, -41), new(91, 0), new(11, -39)];
        Assert.All(inside, point => Assert.True(shape.Contains(point.X, point.Y), $"{point}"));
        Assert.All(outside, point => Assert.False(shape.Contains(point.X, point.Y), $"{point}"));
        // Few points, because the shape is filled in every frame.
        Assert.InRange(shape.PointCount, 12, 60);
    }

    [Fact]
    public void The_silhouette_excludes_a_glow_around_the_drawing()
    {
        using var picture = Picture.FromSvg("""
            <svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="-100 -100 200 200">
              <radialGradient id="glow"><stop offset="0" stop-color="#fc3" stop-opacity=".85"/><stop offset="1" stop-color="#fc3" stop-opacity="0"/></radialGradient>
              <circle cx="0" cy="0" r="90" fill="url(#glow)"/>
              <path d="M-20-20H20V20H-20Z" fill="#c00"/>
            </svg>
            """)!;
        using var solid = Silhouette.Trace(picture, Border);
        // The block ends at 20, and with the border at 27. Just outside the block the glow is
        // still about two thirds opaque, so tracing everything visible would put 32 inside as
        // well.
        Assert.True(solid.Contains(24, 0));
        Assert.False(solid.Contains(32, 0));
    }
}
