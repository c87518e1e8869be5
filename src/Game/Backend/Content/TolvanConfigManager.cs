using System.Globalization;

namespace Brindlefog;

/// <summary>All settings of the external services: addresses from the program's settings, identifiers and keys from the server.</summary>
public sealed class TolvanConfigManager(TolvanConfig addresses, RemoteTolvanConfig remote) : ITolvanConfigManager
{
    public int GameId => int.TryParse(remote.GameId, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : 0;

    public int ServerId => remote.ServerId;

    /// <summary>Every server generates its own key, so it also tells which server a stored document came from.</summary>
    public string ApiKey => remote.APIKey;

    public string CouponSalt => remote.CouponSalt;

    public string SupportUrl => addresses.Support;

    public string SupportSecret => addresses.SupportSecret;

    // The server sends no settings for desktops, so the game uses those for Android.
    public string? AdvertAppId => remote.Advertisements?.Android?.Id;

    public string? AdvertRewardUnitId => remote.Advertisements?.Android?.RewardId;

    public string? AttributionAppToken => remote.Attribution?.Token;

    public IReadOnlyList<long> AttributionAppSecret => remote.Attribution?.Secret ?? [];

    public string MarketUrl => addresses.StorePage;

    public string FeedBackUrl => addresses.Support.Length == 0 ? "" :
        $"{addresses.Support}/{LanguageHelper.GetLanguageCode(LanguageHelper.DeviceLanguage).ToLowerInvariant()}/app_feedback/{remote.GameId}";

    internal string GetVersionsUrl => $"{addresses.Configuration}/api/project/{Key}/versions";

    internal string SetConfigUrl => $"{addresses.Configuration}/api/project/config/import/json";

    internal string GetTranslationVersionUrl => $"{addresses.Translations}/api/project/{Key}/versions";

    internal string GetTranslationUploadUrl => $"{addresses.TranslationImport}/api/project/translation/import";

    string Key => Uri.EscapeDataString(ApiKey);

    internal string GetConfigUrl(string version) => $"{addresses.Configuration}/api/project/{Key}/config/Config/{Uri.EscapeDataString(version)}";

    internal string GetMetaUrl(string version) => $"{addresses.Configuration}/api/project/get/{Key}/config/{Uri.EscapeDataString(version)}/meta";

    /// <summary>The address ends with version and time, separated by "$".</summary>
    /// <param name="lastModifiedSeconds">Makes the address different after each change, so that no cache returns old texts.</param>
    internal string GetTranslationUrl(string version, double lastModifiedSeconds) => string.Create(
        CultureInfo.InvariantCulture,
        $"{addresses.Translations}/api/project/all/{Key}/{Uri.EscapeDataString(version)}${lastModifiedSeconds:0.#######}");
}
