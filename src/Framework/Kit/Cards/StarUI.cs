namespace Brindlefog.Framework;

/// <summary>A star that was earned, or the place where it is missing.</summary>
public sealed class StarUI : Node
{
    readonly Icon fullStar;

    /// <param name="missing">Its colour before it is earned; none for a dark one.</param>
    public StarUI(float size = Measures.SmallestIcon, SKColor? missing = null) => Children =
    [
        new Icon("star", size) { Filter = ColorFilters.Silhouette(missing ?? Palette.Ground) },
        (fullStar = new Icon("star", size) { IsVisible = false }),
    ];

    public void ToggleStar(bool visible) => fullStar.IsVisible = visible;
}
