namespace Brindlefog.Utilities;

/// <summary>Lets the text in which it stands begin at the same place, however long it is.</summary>
/// <param name="relativePosition">Where that is, in widths of what is around the text, from its middle.</param>
/// <param name="offset">So much further to the right.</param>
public sealed class LeftAlignedTextScaleFromMiddle(float relativePosition = .25f, float offset = 10) : Behaviour
{
    protected override void OnUpdate()
    {
        var text = (Label)Target;
        text.Position = text.Position with { X = offset + relativePosition * text.Parent!.Width + text.Layout.Size.X / 2 };
    }
}
