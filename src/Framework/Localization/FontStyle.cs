namespace Brindlefog.Framework;

/// <summary>The named styles of text, defined in <see cref="FontSelector"/>. A single text can override the size and colour.</summary>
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
