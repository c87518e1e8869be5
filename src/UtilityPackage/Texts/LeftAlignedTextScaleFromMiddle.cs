namespace Brindlefog.Utilities;

/// <summary>Keeps the left edge of its parent, a text, in the same place, however long the text is.</summary>
/// <param name="relativePosition">Distance of that edge from the middle of the node around the text, in widths of that node.</param>
/// <param name="offset">Added to that distance.</param>
public sealed class LeftAlignedTextScaleFromMiddle(float relativePosition = .25f, float offset = 10) : Behaviour
{
    protected override void OnUpdate()
    {
        var text = (Label)Target;
        text.Position = text.Position with { X = offset + relativePosition * text.Parent!.Width + text.Layout.Size.X / 2 };
    }
}
