using System.Globalization;

namespace Brindlefog.Utilities;

/// <summary>Reads the parts of a version such as "1.2.3". Null stands for the version of the game.</summary>
public static class GameVersionUtilities
{
    public static int GetMajorRelease(string? version = null) => GetNumber(version, 0);

    public static int GetMinorRelease(string? version = null) => GetNumber(version, 1);

    public static int GetCurrentBuildNumber(string? version = null) => GetNumber(version, 2);

    /// <summary>The major and the minor number: "1.2".</summary>
    public static string GetGameRelease(string? version = null)
    {
        var parts = Split(version);
        return $"{parts[0]}.{parts[1]}";
    }

    static int GetNumber(string? version, int index) => int.Parse(Split(version)[index], CultureInfo.InvariantCulture);

    static string[] Split(string? version) => (version ?? Device.AppVersion).Split('.');
}
