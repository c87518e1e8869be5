using System.Globalization;

namespace Brindlefog;

/// <summary>Takes players whose code was refused to the people who can help.</summary>
/// <param name="identifiers">The support page and the game's number.</param>
/// <param name="userId">Who asks.</param>
/// <param name="openAddress">Opens a page outside the game.</param>
public sealed class Redeemer(ITolvanConfigManager? identifiers, Func<string?> userId, Action<string> openAddress)
{
    const string Server = "1";

    /// <summary>Whether there is anybody to ask.</summary>
    public bool HasSupport => identifiers is { SupportUrl.Length: > 0 };

    public void OpenTicket()
    {
        if (identifiers is not { SupportUrl.Length: > 0 } game)
            return;
        var language = LanguageHelper.GetLanguageCode(LanguageHelper.DeviceLanguage);
        var number = game.GameId.ToString(CultureInfo.InvariantCulture);
        var user = userId() ?? "";
        var seal = CryptoHelper.CreateMD5(game.SupportSecret + language + user + number + Server);
        (string Name, string Value)[] about =
        [
            ("lang", language), ("game", number), ("server", Server), ("user", user), ("hash", seal),
            ("devicetype", "Desktop"), ("osversion", Environment.OSVersion.VersionString), ("clientversion", Device.AppVersion), ("userlevel", "0"),
        ];
        openAddress($"{game.SupportUrl}/index.php?{string.Join('&', about.Select(part => $"{part.Name}={Uri.EscapeDataString(part.Value)}"))}");
    }
}
