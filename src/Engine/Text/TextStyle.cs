namespace Engine;

/// <summary>How a text looks and how it fills its box. Equal styles share their layouts.</summary>
public sealed record TextStyle
{
    public string Family { get; init; } = "Open Sans";

    public int Weight { get; init; } = 600;

    public float Size { get; init; } = 32;

    public SKColor Color { get; init; } = SKColors.White;

    public TextMaterial Material { get; init; } = TextMaterial.Plain;

    public HorizontalAlignment Horizontal { get; init; }

    public VerticalAlignment Vertical { get; init; }

    /// <summary>Distance of the lines as a multiple of what the font asks for.</summary>
    public float LineSpacing { get; init; } = 1;

    public bool Bold { get; init; }

    public bool Italic { get; init; }

    public bool Underline { get; init; }

    public bool Wrap { get; init; } = true;

    /// <summary>Whether a last line with a few words gets some of those before it. Off where somebody writes: words would jump.</summary>
    public bool HasEvenLines { get; init; } = true;

    /// <summary>When above zero, the text shrinks from <see cref="Size"/> down to this until it fits its box.</summary>
    public float SmallestSize { get; init; }

    /// <summary>Ends a text that does not fit with three dots, instead of letting it run over its box.</summary>
    public bool Ellipsis { get; init; }

    /// <summary>Whether tags are read. Off for everything that other players wrote.</summary>
    public bool Markup { get; init; } = true;
}
