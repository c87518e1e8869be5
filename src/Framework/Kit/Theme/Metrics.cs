namespace Brindlefog.Framework;

/// <summary>Sizes and distances that the whole interface shares, in canvas units. The size of a box includes its outline.</summary>
public static class Metrics
{
    /// <summary>Width of an outline. Half of it is outside the shape.</summary>
    public const float OutlineWidth = 6;

    /// <summary>Height of a button's lip. The button sinks by as much.</summary>
    public const float Lip = 10;

    /// <summary>Between neighbouring elements.</summary>
    public const float Gap = 24;

    /// <summary>Between a panel's outline and its content.</summary>
    public const float PanelPadding = 40;

    /// <summary>From a panel's upper edge to the content below a title ribbon.</summary>
    public const float BelowRibbon = 100;

    public const float ButtonRadius = 20;
    public const float PanelRadius = 28;

    public const float ButtonHeight = 84;

    /// <summary>For a button with an icon or a price.</summary>
    public const float TallButtonHeight = 124;

    /// <summary>On each side of a button's text.</summary>
    public const float ButtonPadding = 22;

    public const float FieldHeight = 80;

    /// <summary>The outline would disappear on a smaller icon.</summary>
    public const float MinIconSize = 48;

    /// <summary>Only texts with <see cref="DynamicFont.Shrinks"/> can get smaller.</summary>
    public const float MinTextSize = 26;
}
