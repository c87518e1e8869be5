namespace Brindlefog;

/// <summary>The figure before the fight, while the player moves its unit.</summary>
public partial class MonoAvatar
{
    /// <summary>A slightly larger copy of the figure, struggling, for the time of the drag.</summary>
    internal Node CreateDragCopy()
    {
        var copy = new FigureNode(figure.Look) { Scale = new(1.1f * BodyScale) };
        copy.Figure.Mirrored = figure.Mirrored;
        copy.Figure.SetPart("shadow", null);
        copy.Figure.Play("hit", loops: true, seconds: .7f);
        return copy;
    }

    /// <summary>Call when the unit has been dropped in its new place.</summary>
    internal void Land()
    {
        JumpToSource();
        stretch.Push(-9);
        World.Play(dust, Position);
    }
}
