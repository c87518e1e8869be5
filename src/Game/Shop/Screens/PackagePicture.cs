namespace Brindlefog;

/// <summary>
/// What a package looks like: its drawing has the name of the package. Minions who are sold without any wrapping stand there in person.
/// </summary>
public sealed class PackagePicture : Node
{
    /// <summary>Where the ground lies in the drawings, as a part of their size.</summary>
    const float Ground = 28 / 320f;

    readonly Image drawing = new() { PinnedTo = Anchors.Fill, LetsPointerThrough = true };
    FigureNode? figure;

    public PackagePicture(float size)
    {
        Size = new(size);
        LetsPointerThrough = true;
        Add(drawing);
    }

    /// <summary>Whoever sells elsewhere as well has a long name there: only its end counts.</summary>
    public static string NameOf(string packageId) => "shop/good-" + packageId[(packageId.LastIndexOf('.') + 1)..];

    /// <param name="packageId">Of the good: offers show what they sell.</param>
    /// <param name="minion">The one whose shards are in it, if they are all of one.</param>
    public void Show(string packageId, string? minion)
    {
        figure?.Destroy();
        figure = null;
        var name = NameOf(packageId);
        drawing.Active = minion is null || Pictures.Exists(name);
        if (drawing.Active)
            drawing.Picture = Pictures.Get(name);
        else
            Add(figure = new FigureNode(Figures.Find(minion!)) { PinnedTo = Anchors.Bottom, Position = new(0, Width * Ground), Size = new(Width * 1.1f, Width * .86f), LetsPointerThrough = true });
    }
}
