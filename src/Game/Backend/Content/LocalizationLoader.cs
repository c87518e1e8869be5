using System.Globalization;

namespace Brindlefog;

/// <summary>Loads all texts of the game: first from the file beside the program, later the newest ones from the server.</summary>
public sealed class LocalizationLoader(TolvanBackend backend, GameVersion? program = null)
{
    public const string TranslationFile = "i18n.txt";

    readonly GameVersion program = program ?? GameVersion.FromApplication;

    /// <summary>Just enough to report that the texts are missing.</summary>
    static Localizer.LanguageData EmergencyTexts => new(new()
    {
        ["en"] = new()
        {
            ["popup_button_try_again"] = "Try again",
            ["popup_title_localization_error"] = "Error",
            ["popup_body_localization_error"] = "Localization could not be loaded.",
        },
    });

    /// <param name="folder">Null for the program's content folder.</param>
    public static Localizer.LanguageData LoadOffline(string? folder = null)
    {
        var path = Path.Combine(folder ?? Path.Combine(AppContext.BaseDirectory, "content"), TranslationFile);
        try
        {
            return JsonSerializer.Default.DeserializeBytes<Localizer.LanguageData>(File.ReadAllBytes(path)).Cleanup();
        }
        catch (Exception exception)
        {
            Log.Error($"Couldn't load translation from path {path}: {exception.Message}");
            return EmergencyTexts;
        }
    }

    /// <summary>Never throws. A failure is part of the result.</summary>
    public async Task<LoadedTranslations> Load()
    {
        try
        {
            var available = JsonSerializer.Default.DeserializeBytes<List<Localizer.TranslationVersion>>(await backend.GetTranslationVersions());
            if (Choose(available, program) is { TimeStamp.Date: { } date } newest)
            {
                Log.Info($"Loading translations {newest.Version}");
                var data = await backend.GetTranslation(
                    newest.Version!, SecondsSince1970(date), text => JsonSerializer.Default.DeserializeBytes<Localizer.LanguageData>(text).Cleanup());
                return new LoadedTranslations(data, Error: null);
            }
            Log.Error($"There are no translations for version {program}.");
        }
        catch (ContentException)
        {
            return new LoadedTranslations(Data: null, TolvanBackend.Error.NetworkError);
        }
        catch (Exception exception)
        {
            Log.Error($"The translations can't be read: {exception.Message}");
        }
        return new LoadedTranslations(Data: null, TolvanBackend.Error.MaintenanceError);
    }

    /// <summary>The highest version with the same major number that doesn't need a newer program.</summary>
    internal static Localizer.TranslationVersion? Choose(IEnumerable<Localizer.TranslationVersion> available, GameVersion program) => available
        .Select(entry => (Entry: entry, Version: GameVersion.FromString(entry.Version ?? "")))
        .Where(offer => offer.Version.Major == program.Major && offer.Version.Minor <= program.Minor)
        .OrderByDescending(offer => offer.Version)
        .FirstOrDefault()
        .Entry;

    /// <summary>The time zone doesn't matter, because the result is only compared with that of an earlier change.</summary>
    static double SecondsSince1970(string date) =>
        (DateTime.Parse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal) - DateTime.UnixEpoch).TotalSeconds;
}
