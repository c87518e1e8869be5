namespace Brindlefog;

/// <summary>Addresses of external services, without a trailing "/".</summary>
public sealed record TolvanConfig
{
    public required string Configuration { get; init; }

    public required string Translations { get; init; }

    public required string TranslationImport { get; init; }

    public string Support { get; init; } = "";

    /// <summary>Shared with the support page.</summary>
    public string SupportSecret { get; init; } = "";

    /// <summary>The page where players get a new version of the game.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>For our own server, which offers everything at one address.</summary>
    public static TolvanConfig At(string host) => new()
    {
        Configuration = host + "/configuration",
        Translations = host + "/translations",
        TranslationImport = host + "/translations",
    };
}
