namespace Engine;

/// <summary>
/// A text. Without a size of its own it is as large as its letters and wraps where a column, a width or a
/// <see cref="Node.MaxSize"/> ends.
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
            ForgetText();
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
            ForgetText();
        }
    }

    /// <summary>In place of the colour of the style.</summary>
    public SKColor? Color { get; set => SetLook(ref field, value); }

    /// <summary>A colour for each character, without moving any. Whoever changes what it answers calls <see cref="Node.Invalidate"/>.</summary>
    public CharacterColor? CharacterColors
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    /// <summary>The text as it lies in the node now: its lines, where a character stands, what is left without tags.</summary>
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

    // Whole units, so that no rounding wraps a text in the very width it asked for. An empty text takes no room.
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
        Layout.Paint(context.Canvas, alpha == 1 ? colors : (index, color) => colors(index, color).Faded(alpha), Color);
    }

    void ForgetText()
    {
        layout = null;
        ForgetMeasure();
    }
}
