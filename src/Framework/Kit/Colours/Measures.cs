namespace Brindlefog.Framework;

/// <summary>The measures that all of the interface shares, in units of the canvas. A box is counted with its outline.</summary>
public static class Measures
{
    /// <summary>The outline, half of it on each side of a shape's edge.</summary>
    public const float Ink = 6;

    /// <summary>How high a button stands, and how far it sinks.</summary>
    public const float Lip = 10;

    /// <summary>Between things.</summary>
    public const float Gap = 24;

    /// <summary>Between a panel's outline and its content.</summary>
    public const float PanelPadding = 40;

    /// <summary>From a panel's upper edge to the content below a title ribbon.</summary>
    public const float BelowRibbon = 100;

    public const float ButtonRadius = 20;
    public const float PanelRadius = 28;

    public const float ButtonHeight = 84;

    /// <summary>With an icon or a price.</summary>
    public const float TallButtonHeight = 124;

    /// <summary>Free at each side of a button's text.</summary>
    public const float ButtonPadding = 22;

    public const float FieldHeight = 80;

    /// <summary>Icons are never smaller: their outline would vanish.</summary>
    public const float SmallestIcon = 48;

    /// <summary>No text is smaller.</summary>
    public const float SmallestText = 26;
}
