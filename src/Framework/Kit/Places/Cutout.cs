namespace Brindlefog.Framework;

/// <summary>
/// A part of a drawing whose pivot is the origin of the drawing, for example the axle of a wheel. It is placed, rotated and scaled around
/// that point.
/// </summary>
public class Cutout : Image
{
    public Cutout(string name) : base(name)
    {
        var bounds = Picture!.Bounds;
        Pivot = new(-bounds.Left / bounds.Width, bounds.Bottom / bounds.Height);
        IgnoresPointer = true;
    }
}
