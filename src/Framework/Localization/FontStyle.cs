namespace Brindlefog.Framework;

/// <summary>The named looks of text. Whoever shows a text picks one and never a font, a size or a colour.</summary>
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

    /// <summary>Names and amounts on a calm ground.</summary>
    Value,
}
