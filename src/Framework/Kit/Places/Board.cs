namespace Brindlefog.Framework;

/// <summary>
/// Things on a board, a note or whatever else a place is made of: a drawing whose edges keep their width while its middle
/// stretches behind the content.
/// </summary>
public class Board : Stack
{
    /// <param name="picture">Its name.</param>
    /// <param name="slices">The width of its edges.</param>
    /// <param name="padding">Between the drawing's outer edge and the content; as wide as the edges where it isn't said.</param>
    public Board(string picture, Edges slices, Edges? padding = null) : base(padding ?? slices)
    {
        Add(new Image(picture) { Slices = slices, PinnedTo = Anchors.Fill, LetsPointerThrough = true });
    }

    protected override bool TakesAllRoom => false;
}
