namespace Brindlefog.Framework;

/// <summary>
/// A drawing, or a part of one, that is placed, rotated and scaled around the origin of the drawing, for example the axle of a wheel.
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
