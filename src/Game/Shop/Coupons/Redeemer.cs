using System.Globalization;

namespace Brindlefog;

/// <summary>Opens the support page for players whose code was refused.</summary>
/// <param name="identifiers">Address of the support page, and the game's id.</param>
/// <param name="openAddress">Opens a page in the browser.</param>
public sealed class Redeemer(ITolvanConfigManager? identifiers, Func<string?> userId, Action<string> openAddress)
{
    /// <summary>The support page needs them, but this game has neither numbered servers nor levels.</summary>
    const string Server = "1", UserLevel = "0";

    public bool HasSupport => identifiers is { SupportUrl.Length: > 0 };

    public void OpenTicket()
    {
        if (identifiers is not { SupportUrl.Length: > 0 } game)
            return;
        var language = LanguageHelper.GetLanguageCode(LanguageHelper.DeviceLanguage);
        var gameId = game.GameId.ToString(CultureInfo.InvariantCulture);
        var user = userId() ?? "";
        var hash = CryptoHelper.CreateMD5(game.SupportSecret + language + user + gameId + Server);
        (string Name, string Value)[] parameters =
        [
            ("lang", language), ("game", gameId), ("server", Server), ("user", user), ("hash", hash),
            ("devicetype", "Desktop"), ("osversion", Environment.OSVersion.VersionString), ("clientversion", Device.AppVersion), ("userlevel", UserLevel),
        ];
        openAddress($"{game.SupportUrl}/index.php?{string.Join('&', parameters.Select(parameter => $"{parameter.Name}={Uri.EscapeDataString(parameter.Value)}"))}");
    }
}
