namespace Brindlefog;

/// <summary>Where the game loads its configuration and texts, and the web pages that it opens. Without a trailing "/".</summary>
public sealed record TolvanConfig
{
    public required string Configuration { get; init; }

    public required string Translations { get; init; }

    public required string TranslationImport { get; init; }

    public string Support { get; init; } = "";

    /// <summary>Signs the data that the game sends to the support page, which knows the secret too.</summary>
    public string SupportSecret { get; init; } = "";

    /// <summary>The page where players get a new version of the game.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>For our own server, which offers the configuration and the texts. It has no support or store page.</summary>
    public static TolvanConfig At(string server) => new()
    {
        Configuration = server + "/configuration",
        Translations = server + "/translations",
        TranslationImport = server + "/translations",
    };
}
