namespace Brindlefog;

/// <summary>
/// What the player can set. Each change is heard and seen at once and stands in the save. The window is this computer's
/// own matter: the save follows it, except when the player chooses here.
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
        var fitting = config.Resolutions.Where(HasRoom).ToList();
        SupportedResolutions = fitting.Count > 0 ? fitting : config.Resolutions;
        FollowWindow();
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

    /// <summary>Texts that stand on the screen already stay until the game is built again.</summary>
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

    /// <summary>Those that this computer's screen can show, over all of it or in a window.</summary>
    public IReadOnlyList<ResolutionConfig> SupportedResolutions { get; }

    public IReadOnlyList<ScreenMode> SupportedScreenModes => config.ScreenModes;

    public IReadOnlyList<string> GetSupportedLanguages() =>
        [.. (Localizer.Instance?.AvailableLanguages ?? []).Where(config.Languages.Contains)];

    /// <summary>Takes over what the player has done to the window with the mouse.</summary>
    public void FollowWindow()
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

    /// <summary>The largest one that is no larger than the window's picture; the smallest of all for a very small one.</summary>
    ResolutionConfig? FindClosestFittingResolution()
    {
        var largestFirst = SupportedResolutions.OrderByDescending(offered => (offered.Width, offered.Height)).ToList();
        return largestFirst.Find(offered => offered.FitsInto(window.Size.Width, window.Size.Height)) ?? largestFirst.LastOrDefault();
    }

    /// <summary>A window needs room for its frame. One as high as the screen can't be had, unless the screen itself has that size.</summary>
    bool HasRoom(ResolutionConfig offered) => window.Resolutions.Any(size =>
        (size.Width, size.Height) == (offered.Width, offered.Height) || offered.FitsInto(size.Width - 1, size.Height - 1));

    void UpdateMusicVolume() => sound.SetMusicVolume(NormalizedMusicVolume);

    void UpdateSfxVolume() => sound.SetSfxVolume(NormalizedSfxVolume);

    void UpdateLanguage() => Localizer.Instance?.ChangeLanguage(Language);

    /// <summary>The screen may not be able to do quite what was asked for.</summary>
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
        FollowWindow();
    }
}
