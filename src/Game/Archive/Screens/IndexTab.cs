namespace Brindlefog;

/// <summary>A tab at the right edge of the book.</summary>
sealed class IndexTab : SlidingTab
{
    public static readonly Vector2 DesignSize = new(150, 130);

    public IndexTab(string icon, Action clicked) : base("archive/index", openOffset: 11, hoverOffset: 11, clicked) =>
        Cover.Add(new Icon(icon, 72) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(93, -62) });
}
