namespace Brindlefog;

/// <summary>What happens to it before the fight: the player picks it up and puts it somewhere else.</summary>
public partial class MonoAvatar
{
    /// <summary>The same figure, a little larger, for the moment in which it hangs in the air and doesn't like it.</summary>
    internal Node Copy()
    {
        var copy = new FigureNode(figure.Look) { Scale = new(1.1f * BodyScale) };
        copy.Figure.Mirrored = figure.Mirrored;
        copy.Figure.Wear("shadow", null);
        copy.Figure.Play("hit", loops: true, seconds: .7f);
        return copy;
    }

    /// <summary>It has been put down where its unit is now.</summary>
    internal void Land()
    {
        JumpToSource();
        stretch.Push(-9);
        World.Play(dust, Position);
    }
}
