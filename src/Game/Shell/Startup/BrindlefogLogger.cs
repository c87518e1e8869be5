namespace Brindlefog;

/// <summary>Describes the game, the player and the computer in error reports.</summary>
sealed class BrindlefogLogger(string server, ProfileInformation account, string deviceId, Func<GameVersion?> configVersion) : ILoggerAdapter
{
    readonly string computer = MinimalSystemInfo.Collect(deviceId).ToString();

    public string Url { get; } = server + "/dev/game-exceptions";

    public string? ConfigVersion => configVersion()?.ToString();

    public string? GameVersion => Device.AppVersion;

    public string? UserID => account.ID;

    public string DeviceData => computer;
}
