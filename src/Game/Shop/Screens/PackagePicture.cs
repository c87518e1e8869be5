namespace Brindlefog;

/// <summary>The image of a package, found by its id. If there is none, it shows the minion whose shards are in the package.</summary>
public sealed class PackagePicture : Node
{
    /// <summary>Height of the ground in the images, relative to their size.</summary>
    public const float Ground = 28 / 320f;

    readonly Image drawing = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };
    FigureNode? figure;

    public PackagePicture(float size)
    {
        Size = new(size);
        IgnoresPointer = true;
        Add(drawing);
    }

    /// <summary>Uses only the last part of an id such as "com.tolvan.brindlefog.soulpass".</summary>
    public static string NameOf(string packageId) => "shop/good-" + packageId[(packageId.LastIndexOf('.') + 1)..];

    /// <param name="packageId">Of the item that is sold, not of the offer.</param>
    /// <param name="minion">The minion whose shards are in the package; null if there are none, or those of several minions.</param>
    public void Show(string packageId, string? minion)
    {
        figure?.Destroy();
        figure = null;
        var name = NameOf(packageId);
        drawing.Active = minion is null || Pictures.Exists(name);
        if (drawing.Active)
            drawing.Picture = Pictures.Get(name);
        else
        {
            Add(figure = new FigureNode(Figures.Find(minion!))
            {
                PinnedTo = Anchors.Bottom, Position = new(0, Width * Ground), Size = new(Width * 1.1f, Width * .86f), IgnoresPointer = true,
            });
        }
    }
}
