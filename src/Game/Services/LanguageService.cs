/*
 * Narrows the languages down to those that every constraint service accepts, then resolves the
 * player's choice against that set. Initialize must finish before the language properties can be
 * read, because they throw until then. Saved data arrives separately through Deserialize or
 * OnAllDeserialized, and either one releases the subscribers waiting in EventLoadedLanguageData.
 * UseLanguage validates and stores a choice before it notifies, while CurrentLanguage is worked
 * out anew on each read.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// The language in which services speak to the player: the selected one, otherwise the computer's. English if one of the services doesn't
/// support that.
/// </summary>
/// <param name="deviceLanguage">Null for the computer's.</param>
public sealed class LanguageService(SystemLanguage? deviceLanguage = null) : IInitializeableService, IGameSerializer
{
    readonly HashSet<SystemLanguage> supportedLanguages = [];
    SaveData saveData = new();
    Action? loaded;
    int totalConstraints;
    int finishedConstraints;

    /// <summary>Calls a subscriber at once if the data is already loaded.</summary>
    public event Action? EventLoadedLanguageData
    {
        add
        {
            // A subscriber that comes after loading is called here and not stored, so it needs no
            // removal.
            if (HasLoadedLanguage)
                value?.Invoke();
            else
                loaded += value;
        }
        remove => loaded -= value;
    }

    public event Action? EventUsedLanguageChanged;

    public bool IsInitialized { get; private set; }

    public bool HasLoadedLanguage { get; private set; }

    public bool Serialized { get; set; }

    public bool DeSerialized { get; set; }

    /// <summary>Divides by one more, because there may be no constraints.</summary>
    public float Progress => (float)finishedConstraints / (totalConstraints + 1);

    public string InitializeMessage => "Configuring languages";

    public GameInitializingPriorities Priority => GameInitializingPriorities.LanguageService;

    public IReadOnlySet<SystemLanguage> SupportedLanguages => RequireInitialized(supportedLanguages);

    public SystemLanguage FallbackLanguage => RequireInitialized(SystemLanguage.English);

    public SystemLanguage SystemLanguage => RequireInitialized(deviceLanguage ?? LanguageHelper.DeviceLanguage);

    /// <summary>Null if the player hasn't selected one, or the data isn't loaded yet.</summary>
    public SystemLanguage? SelectedLanguage
    {
        get
        {
            // Reading before Initialize has finished throws, even if the save is loaded. Reading
            // after it but before the save is loaded only logs a warning and gives null.
            if (!RequireInitialized(HasLoadedLanguage))
                this.Log("Attempting to read selected language before save data has been loaded! Assuming null.", ServiceLogger.LogTypes.Warning);
            return HasLoadedLanguage ? saveData.SelectedLanguage : null;
        }
    }

    public SystemLanguage CurrentLanguage
    {
        get
        {
            // With nothing selected on a German computer, German is requested. It is returned if
            // it survived the constraints, otherwise English is.
            var requested = SelectedLanguage ?? SystemLanguage;
            if (supportedLanguages.Contains(requested))
                return requested;
            this.LogFormatedWarning("Language {0} is not supported! Defaulting to {1}", requested, FallbackLanguage);
            return FallbackLanguage;
        }
    }

    public void UseLanguage(SystemLanguage language)
    {
        if (!SupportedLanguages.Contains(language))
        {
            this.LogFormatedError("Attempted to unsupported language {0}! Ignoring selection.", language);
            return;
        }
        // The choice is stored before the event is raised, so that a handler reading
        // CurrentLanguage already gets the new language.
        SetSelectedLanguage(language);
        EventUsedLanguageChanged?.Invoke();
    }

    /// <summary>Stores the choice without notifying subscribers. Null for the computer's language.</summary>
    public void SetSelectedLanguage(SystemLanguage? language)
    {
        saveData.SelectedLanguage = language;
        Serialized = false;
    }

    public string Serialize() => JsonSerializer.Default.Serialize(saveData);

    public void Deserialize(string json)
    {
        saveData = JsonSerializer.Default.Deserialize<SaveData>(json) ?? new();
        OnAllDeserialized();
    }

    public void OnAllDeserialized()
    {
        HasLoadedLanguage = true;
        var subscribers = loaded;
        // Emptied before the call, so a second run, such as OnAllDeserialized after Deserialize,
        // doesn't notify the same subscribers again.
        loaded = null;
        subscribers?.Invoke();
    }

    /// <summary>Asks every service which languages it supports.</summary>
    public async Task Initialize()
    {
        var constraints = ServiceManager.GetServices<ILanguageConstraint>();
        // Starts with all languages because constraints can only remove some. Without any
        // constraint, all stay supported.
        supportedLanguages.UnionWith(Enum<SystemLanguage>.Values);
        (totalConstraints, finishedConstraints) = (constraints.Count, 0);
        foreach (var constraint in constraints)
            constraint.GetValidLanguages(OnGotValidLanguages);
        // Constraints may have called back inside the loop already. If two of three have, 2 < 3
        // waits for the last one, and if all three have, there is no wait.
        if (finishedConstraints < totalConstraints)
            await MainLoop.Current.Until(() => finishedConstraints == totalConstraints);
        this.LogFormated("Supported languages ({0}): {1}", supportedLanguages.Count, string.Join(", ", supportedLanguages));
        IsInitialized = true;
    }

    void OnGotValidLanguages(IEnumerable<SystemLanguage> languages)
    {
        // The intersection gives the same result in whatever order the constraints answer.
        supportedLanguages.IntersectWith(languages);
        finishedConstraints++;
    }

    T RequireInitialized<T>(T value) => IsInitialized ? value : throw new InvalidOperationException("Attempted to use language service before initialization");

    sealed class SaveData
    {
        [JsonPropertyName("selectedLanguage")] public SystemLanguage? SelectedLanguage { get; set; }
    }
}
