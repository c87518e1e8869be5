namespace Brindlefog;

/// <summary>Loads the newest configuration for this version of the program.</summary>
public sealed class ConfigLoader(TolvanBackend backend, GameVersion? program = null)
{
    readonly GameVersion program = program ?? GameVersion.FromApplication;

    /// <summary>Never throws. A failure is part of the result.</summary>
    public async Task<LoadedConfig> Load()
    {
        try
        {
            var available = JsonSerializer.Default.DeserializeBytes<List<TolvanVersionInfo>>(await backend.GetVersionInfoList());
            var (fitting, newer) = Choose(available, program);
            if (fitting is not null)
                return new LoadedConfig { Config = await Load(fitting) };
            if (newer is not null)
                return new LoadedConfig { NeededVersion = newer };
            Log.Error($"There is no configuration for version {program}.");
            return new LoadedConfig { Error = TolvanBackend.Error.MaintenanceError, IsServerOutdated = available.Exists(info => info.IsActive) };
        }
        catch (ContentException)
        {
            return new LoadedConfig { Error = TolvanBackend.Error.NetworkError };
        }
        catch (Exception exception)
        {
            Log.Error($"The configuration can't be read: {exception.Message}");
        }
        return new LoadedConfig { Error = TolvanBackend.Error.MaintenanceError };
    }

    /// <summary>The highest configuration for this major and minor version, and the highest version that needs a newer program.</summary>
    internal static (TolvanVersionInfo? Fitting, GameVersion? Newer) Choose(IEnumerable<TolvanVersionInfo> available, GameVersion program)
    {
        var active = available.Where(info => info.IsActive).Select(info => (Info: info, Version: GameVersion.FromString(info.Version ?? "")))
            .OrderByDescending(offer => offer.Version).ToList();
        return (
            active.Find(offer => (offer.Version.Major, offer.Version.Minor) == (program.Major, program.Minor)).Info,
            active.Find(offer => (offer.Version.Major, offer.Version.Minor).CompareTo((program.Major, program.Minor)) > 0).Version);
    }

    Task<ConfigData> Load(TolvanVersionInfo info)
    {
        Log.Info($"Loading configuration {info.Version}");
        return backend.GetConfig(GameVersion.FromString(info.Version ?? "").ToString(), info.LastModification?.Date, Parse);
    }

    static ConfigData Parse(byte[] text, bool isNew)
    {
        var config = JsonSerializer.Default.DeserializeBytes<ConfigData>(text);
        // The check takes longer than reading and only helps the authors of the configuration, so the player doesn't wait for it.
        if (isNew)
            Task.Run(() => ConfigurationCheck.RunAndLog(config, text)).Forget();
        return config;
    }
}
