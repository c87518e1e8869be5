using System.Globalization;

namespace Brindlefog;

/// <summary>Asks the player which third-party services may collect data, and stores the answers.</summary>
/// <param name="region">Decides whether to ask for the age. Null for the computer's region.</param>
public sealed class SDKConsentService(Preferences preferences, RegionInfo? region = null) : IInitializeableService, ILanguageConstraint
{
    const string Entry = "tolvan_brindlefog";
    const string KeyAge = Entry + "_givenAge";
    const string AskedKey = Entry + "_android_consent_asked";

    /// <summary>Whether the game needs the service. The player can refuse all others.</summary>
    public static readonly IReadOnlyDictionary<SDKIdentifier, bool> SDKIdentifiersIsNecessaryDictionary = new Dictionary<SDKIdentifier, bool>
    {
        [SDKIdentifier.AttributionSDK] = false,
        [SDKIdentifier.EngineAds] = false,
        [SDKIdentifier.EngineAnalytics] = false,
        [SDKIdentifier.GooglePlayGamesSDK] = true,
        [SDKIdentifier.GoogleFirebase] = false,
        [SDKIdentifier.AdvertSDK] = false,
    };

    /// <summary>Raised when the player has answered.</summary>
    public event Action? EventPopupClosed;

    /// <summary>Where the question is shown. While it is null, nobody is asked and nothing new is allowed.</summary>
    public IViews? Views { get; set; }

    public bool IsInitialized { get; private set; }

    public float Progress => IsInitialized ? 1 : 0;

    public string InitializeMessage => "Checking Consent";

    public GameInitializingPriorities Priority => GameInitializingPriorities.PreInitialization;

    /// <summary>In years. Null until the player has answered.</summary>
    public int? Age
    {
        get => preferences.Has(KeyAge) ? preferences.GetInt(KeyAge) : null;
        set
        {
            preferences.SetInt(KeyAge, value ?? 0);
            preferences.Save();
        }
    }

    internal bool AsksForAge => (region ?? Device.Region)?.ThreeLetterISORegionName.Equals("usa", StringComparison.OrdinalIgnoreCase) == true;

    public static string GetSdkTrackingKey(SDKIdentifier identifier) => $"{Entry}_{identifier}_allowed_to_track";

    public bool HasUserAllowedToTrack(SDKIdentifier identifier) => preferences.GetInt(GetSdkTrackingKey(identifier)) == 1;

    public bool WasAskedFor(SDKIdentifier identifier) => preferences.Has(GetSdkTrackingKey(identifier));

    public void SetUserHasAllowedToTrack(SDKIdentifier identifier, bool allowedToTrack)
    {
        if (WasAskedFor(identifier) && HasUserAllowedToTrack(identifier) == allowedToTrack)
            return;
        preferences.SetInt(GetSdkTrackingKey(identifier), allowedToTrack ? 1 : 0);
        preferences.Save();
        this.Log($"Set User Permission to track for {identifier} to {allowedToTrack}");
        ServiceManager.GetServices<IConsentService>().Find(adapter => adapter.Identifier == identifier)?.OnConsentChanged(allowedToTrack);
    }

    /// <summary>The services that are registered.</summary>
    public List<SDKIdentifier> GetSDKsInProject() => ServiceManager.GetServices<IConsentService>().ConvertAll(adapter => adapter.Identifier);

    public bool WasUserAskedForConsentBefore() => preferences.GetInt(AskedKey) == 1;

    public void SetUserWasAskedForConsentBefore()
    {
        preferences.SetInt(AskedKey, 1);
        preferences.Save();
    }

    /// <summary>Whether there is a service that the player was never asked about.</summary>
    public bool ConfigHasChanged() => !GetSDKsInProject().TrueForAll(WasAskedFor);

    public bool AndroidPopupNeedsToBeDisplayed() => !WasUserAskedForConsentBefore() || ConfigHasChanged();

    public bool ShouldCheckAge() => Age is null && AsksForAge;

    /// <returns>Whether a question is on the screen now.</returns>
    public bool CheckUserConsent()
    {
        if (!ShouldCheckAge() && GetSDKsInProject().Count == 0)
            this.Log("No SDKs/Plugins where configured");
        else if (ShouldCheckAge() || AndroidPopupNeedsToBeDisplayed())
            return Show(Views, sdksToHighlight: null, needConsent: AndroidPopupNeedsToBeDisplayed());
        else
            this.Log("User was already asked for permissions and config has not been changed");
        return false;
    }

    /// <summary>Lists all services, even if every question was answered.</summary>
    public void ShowConsentPopup(IViews views) => Show(views, sdksToHighlight: [], needConsent: true);

    /// <summary>Lists all services, with some of them in red.</summary>
    public void ShowAndroidPopupWithHighlight(IReadOnlyList<SDKIdentifier> sdksToHighlight) => Show(Views, sdksToHighlight, needConsent: true);

    public async Task Initialize()
    {
        if (CheckUserConsent())
            await MainLoop.Current.Until(() => IsInitialized);
        IsInitialized = true;
    }

    /// <summary>The question is translated into every language of the game.</summary>
    public void GetValidLanguages(Action<IEnumerable<SystemLanguage>> onCompletion) =>
        onCompletion(Localizer.Instance?.AvailableLanguages.Select(LanguageHelper.GetSystemLanguageByCode) ?? []);

    internal void OnPopupClosed()
    {
        SetUserWasAskedForConsentBefore();
        IsInitialized = true;
        EventPopupClosed?.Invoke();
    }

    bool Show(IViews? views, IReadOnlyList<SDKIdentifier>? sdksToHighlight, bool needConsent)
    {
        if (views is null)
        {
            this.Log("Could not load Android Default Popup", ServiceLogger.LogTypes.Warning);
            return false;
        }
        var popup = new SDKAndroidDefaultPopup.VM(this, views, sdksToHighlight, needConsent);
        popup.OpenWindow();
        return true;
    }
}
