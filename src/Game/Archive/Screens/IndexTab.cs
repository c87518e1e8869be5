namespace Brindlefog;

/// <summary>Sticks out of the book at the right; the paper one belongs to the open leaf.</summary>
sealed class IndexTab : SlidingTab
{
    public static readonly Vector2 Whole = new(150, 130);

    /// <param name="icon">The name of an icon.</param>
    /// <param name="clicked">What it does.</param>
    public IndexTab(string icon, Action clicked) : base("archive/index", 11, 11, clicked) =>
        Cover.Add(new Icon(icon, 72) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(93, -62) });
}
