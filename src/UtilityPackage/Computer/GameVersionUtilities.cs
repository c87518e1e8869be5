using System.Globalization;

namespace Brindlefog.Utilities;

/// <summary>The numbers in the version of the program, or in another one.</summary>
public static class GameVersionUtilities
{
    public static int GetMajorRelease(string? version = null) => GetNumber(version, 0);

    public static int GetMinorRelease(string? version = null) => GetNumber(version, 1);

    public static int GetCurrentBuildNumber(string? version = null) => GetNumber(version, 2);

    /// <summary>The first two, as they are written.</summary>
    public static string GetGameRelease(string? version = null)
    {
        var parts = Split(version);
        return $"{parts[0]}.{parts[1]}";
    }

    static int GetNumber(string? version, int index) => int.Parse(Split(version)[index], CultureInfo.InvariantCulture);

    static string[] Split(string? version) => (version ?? Device.AppVersion).Split('.');
}
