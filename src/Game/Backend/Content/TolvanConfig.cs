namespace Brindlefog;

/// <summary>Where the services around the game are found. None of the addresses ends with "/".</summary>
public sealed record TolvanConfig
{
    public required string Configuration { get; init; }

    public required string Translations { get; init; }

    public required string TranslationImport { get; init; }

    public string Support { get; init; } = "";

    /// <summary>Known to the support page and to the game.</summary>
    public string SupportSecret { get; init; } = "";

    /// <summary>The page from which players get a new version of the game.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>Our own server offers everything at one place.</summary>
    public static TolvanConfig At(string host) => new()
    {
        Configuration = host + "/configuration",
        Translations = host + "/translations",
        TranslationImport = host + "/translations",
    };
}
