namespace Brindlefog;

/// <summary>
/// The player's settings. Changes take effect at once and are saved. The window is different on each computer, so the settings follow it,
/// except when the player changes it here.
/// </summary>
public sealed class Settings : Model
{
    public const float MaxVolume = 10;

    readonly SettingsConfig config;
    readonly SettingsData data;
    readonly SoundManager sound;
    readonly IWindow window;

    public Settings(SettingsConfig config, SettingsData data, SoundManager sound, IWindow window)
    {
        (this.config, this.data, this.sound, this.window) = (config, data, sound, window);
        var fitting = config.Resolutions.Where(FitsScreen).ToList();
        SupportedResolutions = fitting.Count > 0 ? fitting : config.Resolutions;
        ReadWindowState();
        UpdateMusicVolume();
        UpdateSfxVolume();
        UpdateLanguage();
    }

    public float MusicVolume
    {
        get => data.MusicVolume;
        set
        {
            if (setProperty(() => data.MusicVolume, volume => data.MusicVolume = volume, value))
                UpdateMusicVolume();
        }
    }

    public float SfxVolume
    {
        get => data.SfxVolume;
        set
        {
            if (setProperty(() => data.SfxVolume, volume => data.SfxVolume = volume, value))
                UpdateSfxVolume();
        }
    }

    public bool IsMusicOn => MusicVolume > 0;

    public bool IsSfxOn => SfxVolume > 0;

    public float NormalizedMusicVolume => MusicVolume / MaxVolume;

    public float NormalizedSfxVolume => SfxVolume / MaxVolume;

    /// <summary>Texts that are already on the screen change only when the game restarts.</summary>
    public string Language
    {
        get => data.Language;
        set
        {
            if (setProperty(() => data.Language, language => data.Language = language, value))
                UpdateLanguage();
        }
    }

    public ResolutionConfig? Resolution
    {
        get => data.Resolution;
        set
        {
            if (setProperty(() => data.Resolution, resolution => data.Resolution = resolution, value))
                UpdateResolutionAndScreenMode();
        }
    }

    public ScreenMode ScreenMode
    {
        get => data.ScreenMode;
        set
        {
            if (setProperty(() => data.ScreenMode, mode => data.ScreenMode = mode, value))
                UpdateResolutionAndScreenMode();
        }
    }

    /// <summary>Those that fit this computer's screen, in full screen or in a window. All if none fits.</summary>
    public IReadOnlyList<ResolutionConfig> SupportedResolutions { get; }

    public IReadOnlyList<ScreenMode> SupportedScreenModes => config.ScreenModes;

    public IReadOnlyList<string> GetSupportedLanguages() =>
        [.. (Localizer.Instance?.AvailableLanguages ?? []).Where(config.Languages.Contains)];

    /// <summary>Adopts what the player has done to the window with the mouse.</summary>
    public void ReadWindowState()
    {
        var mode = window.Mode switch
        {
            WindowMode.FullScreen => ScreenMode.ExclusiveFullScreen,
            WindowMode.Borderless => ScreenMode.FullScreenWindow,
            WindowMode.Maximized => ScreenMode.MaximizedWindow,
            _ => ScreenMode.Windowed,
        };
        setProperty(() => data.ScreenMode, value => data.ScreenMode = value, mode, nameof(ScreenMode));
        if (data.Resolution is null || mode is ScreenMode.Windowed or ScreenMode.ExclusiveFullScreen)
            setProperty(() => data.Resolution, value => data.Resolution = value, FindClosestFittingResolution(), nameof(Resolution));
    }

    /// <summary>The largest one that isn't larger than the window, or the smallest one if the window is very small.</summary>
    ResolutionConfig? FindClosestFittingResolution()
    {
        var largestFirst = SupportedResolutions.OrderByDescending(resolution => (resolution.Width, resolution.Height)).ToList();
        return largestFirst.Find(resolution => resolution.FitsInto(window.Size.Width, window.Size.Height)) ?? largestFirst.LastOrDefault();
    }

    /// <summary>Fills the screen exactly, or is smaller in both directions, so that a window has space for its frame.</summary>
    bool FitsScreen(ResolutionConfig resolution) => window.Resolutions.Any(size =>
        (size.Width, size.Height) == (resolution.Width, resolution.Height) || resolution.FitsInto(size.Width - 1, size.Height - 1));

    void UpdateMusicVolume() => sound.SetMusicVolume(NormalizedMusicVolume);

    void UpdateSfxVolume() => sound.SetSfxVolume(NormalizedSfxVolume);

    void UpdateLanguage() => Localizer.Instance?.ChangeLanguage(Language);

    /// <summary>Adopts the result, because the screen may not support exactly what was requested.</summary>
    void UpdateResolutionAndScreenMode()
    {
        window.SetMode(
            ScreenMode switch
            {
                ScreenMode.ExclusiveFullScreen => WindowMode.FullScreen,
                ScreenMode.FullScreenWindow => WindowMode.Borderless,
                ScreenMode.MaximizedWindow => WindowMode.Maximized,
                _ => WindowMode.Windowed,
            },
            Resolution is { } size ? new SKSizeI(size.Width, size.Height) : null);
        ReadWindowState();
    }
}
