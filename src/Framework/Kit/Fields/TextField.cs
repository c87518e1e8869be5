/*
 * Sets up the size, colours and limits of a text input and paints its frame. OnDraw paints the
 * background and edge first, then leaves the rest to the base class on top.
 */
namespace Brindlefog.Framework;

/// <summary>A text field with one or several lines. Its edge lights up while it has the focus.</summary>
public class TextField : TextInput
{
    /// <param name="characterLimit">0 for none.</param>
    public TextField(int characterLimit = 0, Action<string>? changed = null)
    {
        Height = Metrics.FieldHeight;
        MinSize = new(240, 0);
        Padding = new(32, 12, 32, 12);
        Style = FontSelector.GetStyleSetting(FontStyle.Description) with { Vertical = VerticalAlignment.Middle };
        PlaceholderColor = Palette.Rim;
        SelectionColor = Palette.PanelEdge;
        CaretColor = Palette.Gold;
        CharacterLimit = characterLimit;
        Changed = changed;
    }

    protected override bool StretchesByDefault => true;

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        // The block ends the layer before base.OnDraw, so this fade covers only the frame.
        using (new OpacityLayer(context, Size, IsEnabled ? 1 : .5f))
        {
            // Focus takes precedence over hover, and a disabled field doesn't react to hover.
            var edge = IsFocused ? Palette.Gold.Lerp(Palette.PanelEdge, .35f) : IsHovered && IsEnabled ? Palette.Rim : Palette.PanelEdge;
            canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 20, Palette.Night);
            canvas.DrawRoundRect(9, 9, Size.X - 18, Size.Y - 18, 14, 14, Paints.Stroke(edge, 5));
        }
        base.OnDraw(context);
    }
}
