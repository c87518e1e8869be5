using System.Globalization;
using System.Net.NetworkInformation;
using System.Reflection;

namespace Engine;

/// <summary>What the game may know about the machine and the player's desktop.</summary>
public static class Device
{
    const string IdentityFile = "device-id";

    /// <summary>The country set on the desktop; none where only a language is.</summary>
    public static RegionInfo? Region
    {
        get
        {
            var culture = CultureInfo.InstalledUICulture;
            if (culture.IsNeutralCulture || culture.Equals(CultureInfo.InvariantCulture))
                return null;
            try
            {
                return new(culture.Name);
            }
            catch (ArgumentException)
            {
                return null;
            }
        }
    }

    public static string MachineName => Environment.MachineName;

    /// <summary>The version of the program, as players read it.</summary>
    public static string AppVersion { get; } =
        Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion
            .Split('+')[0] ?? "0.0.0";

    /// <summary>Whether there is any network at all; a server can still be out of reach.</summary>
    public static bool IsNetworkReachable => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>
    /// A random name for this installation. It belongs to the data folder and not to the machine, so that two players
    /// on one machine are two, and it tells nothing about either.
    /// </summary>
    public static string UniqueId(DataFolder folder)
    {
        var id = Guid.NewGuid().ToString("N");
        try
        {
            if (folder.ReadText(IdentityFile)?.Trim() is { Length: 32 } known)
                return known;
            folder.WriteText(IdentityFile, id);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"This installation has another name the next time: {exception.Message}");
        }

        return id;
    }
}
