using System.Globalization;
using System.Net.NetworkInformation;
using System.Reflection;

namespace Engine;

/// <summary>Information about the computer and the player's desktop.</summary>
public static class Device
{
    const string IdentityFile = "device-id";

    /// <summary>The country set on the desktop. Null if only a language is set.</summary>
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

    /// <summary>The version that players see, without build metadata.</summary>
    public static string AppVersion { get; } =
        Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion
            .Split('+')[0] ?? "0.0.0";

    /// <summary>Whether there is any network. A server can still be unreachable.</summary>
    public static bool IsNetworkReachable => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>
    /// A random id of this installation, which says nothing about the player. It is stored in the data folder, so that two players on one
    /// computer have different ones.
    /// </summary>
    public static string UniqueId(DataFolder folder)
    {
        var id = Guid.NewGuid().ToString("N");
        try
        {
            if (folder.ReadText(IdentityFile)?.Trim() is { Length: 32 } savedId)
                return savedId;
            folder.WriteText(IdentityFile, id);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The id of this installation can't be read or saved, so the next start will use another one: {exception.Message}");
        }

        return id;
    }
}
