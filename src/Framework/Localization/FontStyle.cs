namespace Brindlefog.Framework;

/// <summary>The named styles of text. Use one of them instead of a font, a size or a colour.</summary>
public enum FontStyle
{
    Title1,
    SubTitle,
    Description,
    Button,
    Digits,
    DescriptionLight,
    Title2,
    Title3,
    DescriptionBig,
    DescriptionDarkBlue,
    TitleOrange,
    TitleGreen,
    TitleTurquoise,

    /// <summary>For names and amounts on a plain background.</summary>
    Value,
}
