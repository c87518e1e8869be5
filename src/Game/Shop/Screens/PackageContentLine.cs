namespace Brindlefog;

/// <summary>The whole content of a package, in one line on a dark plate.</summary>
public sealed class PackageContentLine : Plate
{
    readonly DynamicFont line = new(FontStyle.Value) { FontSize = 36, Shrinks = true, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle };

    public PackageContentLine()
    {
        IgnoresPointer = true;
        Add(line);
    }

    public void Show(PackageVM package) => line.Text = string.Join("  ", package.Contents.Concat(package.Bonuses));
}
