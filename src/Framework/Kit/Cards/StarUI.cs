namespace Brindlefog.Framework;

/// <summary>A star that was earned, or the place where it is missing.</summary>
public sealed class StarUI : Node
{
    readonly Icon fullStar;

    public StarUI(float size = Measures.SmallestIcon) => Children =
    [
        new Icon("star", size) { Filter = ColorFilters.Silhouette(Palette.Ground) },
        (fullStar = new Icon("star", size) { IsVisible = false }),
    ];

    public void ToggleStar(bool visible) => fullStar.IsVisible = visible;
}
