namespace Brindlefog.Framework;

/// <summary>
/// A part of a drawing that was drawn around a point: a house around the ground before its door, a wheel around its axle. It
/// lies with that point on its place, and turns and grows around it.
/// </summary>
public class Cutout : Image
{
    public Cutout(string name) : base(name)
    {
        var bounds = Picture!.Bounds;
        Pivot = new(-bounds.Left / bounds.Width, bounds.Bottom / bounds.Height);
        LetsPointerThrough = true;
    }
}
