namespace Brindlefog.Framework;

/// <summary>A star, or its silhouette if it isn't earned yet.</summary>
public sealed class StarUI : Node
{
    readonly Icon fullStar;

    /// <param name="missingColor">Colour of the silhouette; null for a dark one.</param>
    public StarUI(float size = Metrics.MinIconSize, SKColor? missingColor = null) => Children =
    [
        new Icon("star", size) { Filter = ColorFilters.Silhouette(missingColor ?? Palette.Ground) },
        (fullStar = new Icon("star", size) { IsVisible = false }),
    ];

    public void ToggleStar(bool isEarned) => fullStar.IsVisible = isEarned;
}
