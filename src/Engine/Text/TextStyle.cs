namespace Engine;

/// <summary>How a text looks and fits into its box. Equal styles share their layouts.</summary>
public sealed record TextStyle
{
    public string Family { get; init; } = "Open Sans";

    public int Weight { get; init; } = 600;

    public float Size { get; init; } = 32;

    public SKColor Color { get; init; } = SKColors.White;

    public TextOutline Outline { get; init; } = TextOutline.None;

    public HorizontalAlignment Horizontal { get; init; }

    public VerticalAlignment Vertical { get; init; }

    /// <summary>A multiple of the font's own line height.</summary>
    public float LineSpacing { get; init; } = 1;

    /// <summary>Makes the letters heavier than <see cref="Weight"/>.</summary>
    public bool Bold { get; init; }

    public bool Italic { get; init; }

    public bool Underline { get; init; }

    public bool Wrap { get; init; } = true;

    /// <summary>Whether a very short last line gets some words of the previous lines. Turn it off for text fields, where words would jump.</summary>
    public bool AvoidsShortLastLine { get; init; } = true;

    /// <summary>If above 0, the text shrinks from <see cref="Size"/> down to this until it fits its box.</summary>
    public float MinSize { get; init; }

    /// <summary>Ends a text that doesn't fit with an ellipsis, instead of letting it overflow its box.</summary>
    public bool Ellipsis { get; init; }

    /// <summary>Whether tags are read. Turn it off for everything that other players have written.</summary>
    public bool Markup { get; init; } = true;
}
