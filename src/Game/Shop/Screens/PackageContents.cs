namespace Brindlefog;

/// <summary>The whole content of a package, in one line on a dark plate.</summary>
public sealed class PackageContents : Plate
{
    readonly DynamicFont line = new(FontStyle.Value) { FontSize = 36, Shrinks = true, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle };

    public PackageContents()
    {
        IgnoresPointer = true;
        Add(line);
    }

    public void Show(PackageVM package) => line.Text = string.Join("  ", package.Contents.Concat(package.Bonuses));
}
