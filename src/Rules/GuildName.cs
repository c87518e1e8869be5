namespace Brindlefog.Guilds;

public static class GuildName
{
    public const int MinLength = 3;
    public const int MaxLength = 15;

    /// <summary>Allows letters of any script, ASCII digits and underscores.</summary>
    public static bool IsValid(string? name) =>
        name is { Length: >= MinLength and <= MaxLength } && name.All(character => char.IsLetter(character) || char.IsAsciiDigit(character) || character == '_')
        && PlainText.IsVisible(name);
}
