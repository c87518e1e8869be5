namespace Engine;

/// <summary>
/// Shows a text. Without a size of its own it is as large as its letters, and wraps at the width of its column or at
/// <see cref="Node.MaxSize"/>.
/// </summary>
public class Label : Node
{
    TextLayout? layout;
    Vector2 layoutSize;
    string layoutLanguage = "";

    public Label(string text = "", TextStyle? style = null)
    {
        Text = text;
        Style = style ?? new();
    }

    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (field == value)
                return;
            field = value;
            InvalidateText();
        }
    }

    public TextStyle Style
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            InvalidateText();
        }
    }

    /// <summary>Replaces the colour of <see cref="Style"/>.</summary>
    public SKColor? Color { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Returns the colour of each character. Call <see cref="Node.Invalidate"/> when the colours change.</summary>
    public CharacterColor? CharacterColors
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    /// <summary>The text as it is shown: its lines, the positions of its characters, and the string without markup.</summary>
    public TextLayout Layout
    {
        get
        {
            var size = Size;
            if (layout is null || layoutSize != size || layoutLanguage != Fonts.Language)
            {
                layout = TextLayout.Get(Text, Style, size.X, size.Y);
                (layoutSize, layoutLanguage) = (size, Fonts.Language);
            }
            return layout;
        }
    }

    // Round up, otherwise a rounding error could wrap a text at the very width that it has requested.
    protected override Vector2 MeasureContent(float width)
    {
        if (Text.Length == 0)
            return Vector2.Zero;
        var size = TextLayout.Get(Text, Style, width).Size;
        return new(MathF.Ceiling(size.X), MathF.Ceiling(size.Y));
    }

    protected override void OnDraw(DrawContext context)
    {
        if (Text.Length == 0)
            return;
        if (CharacterColors is null)
            Layout.Paint(context.Canvas, Color, context.Alpha);
        else
            PaintCharacters(context, CharacterColors);
    }

    void PaintCharacters(DrawContext context, CharacterColor colors)
    {
        var alpha = context.Alpha;
        Layout.Paint(context.Canvas, alpha == 1 ? colors : (index, color) => colors(index, color).MultiplyAlpha(alpha), Color);
    }

    void InvalidateText()
    {
        layout = null;
        InvalidateMeasure();
    }
}
