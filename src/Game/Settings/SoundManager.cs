namespace Brindlefog;

/// <summary>
/// Plays the music and ambience that fit what the player is doing, and sets all volumes. Each piece continues where it stopped, so that
/// its end is heard, too.
/// </summary>
public sealed class SoundManager
{
    /// <summary>The names of the volumes, for <see cref="SetVolume"/>.</summary>
    public const string SfxVolume = "SFXVolume";
    public const string MusicVolume = "MusicVolume";
    public const string AmbientSoundVolume = "AmbientSoundVolume";
    public const string GameMusicVolume = "GameMusicVolume";
    public const string MenuMusicVolume = "MenuMusicVolume";

    /// <summary>Seconds.</summary>
    const float VolumeTweenDuration = .5f;

    /// <summary>-80 dB, which can't be heard. Zero has no value in decibels.</summary>
    const float SilentVolume = .0001f;

    /// <summary>Seconds for each of two phases: first the music changes, then the new ambience fades in.</summary>
    const double VolumeCrossFadeDuration = .8;

    readonly SoundPlayer player;
    readonly Dictionary<string, SoundGroup> groups;
    readonly SoundSource menuMusic;
    readonly SoundSource mapAmbience;
    readonly SoundSource battleAmbience;
    readonly SoundSource[] dungeonAmbience;
    Music currentMusic;
    Backgrounds currentBackground = Backgrounds.FOREST;
    Sequence? crossFade;
    bool isInDungeon;

    public SoundManager(SoundPlayer player)
    {
        this.player = player;
        groups = new()
        {
            [SfxVolume] = player.Effects,
            [MusicVolume] = player.Music,
            [AmbientSoundVolume] = player.Ambience,
            [GameMusicVolume] = player.GameMusic,
            [MenuMusicVolume] = player.MenuMusic,
        };
        menuMusic = player.GetSource("Music:Menu");
        mapAmbience = player.GetSource("Ambience:Map");
        battleAmbience = player.GetSource("Ambience:Battle");
        dungeonAmbience = [player.GetSource("Ambience:Dungeon"), player.GetSource("Ambience:Dungeon:Workshop")];
        SetVolume(GameMusicVolume, 0);
        SetVolume(MenuMusicVolume, 0);
    }

    enum Music { None, Menu, Fight }

    /// <summary>From 0 to 1. Returns 0 for an unknown name.</summary>
    public float GetVolume(string parameter) => groups.TryGetValue(parameter, out var group) ? MathF.Pow(10, group.Decibels / 20) : 0;

    /// <param name="parameter">One of the constants above.</param>
    /// <param name="value">From 0, silent, to 1, full volume.</param>
    public void SetVolume(string parameter, float value)
    {
        if (groups.TryGetValue(parameter, out var group))
            group.Decibels = 20 * MathF.Log10(Math.Clamp(value, SilentVolume, 1));
    }

    /// <summary>Runs in real time, even while the game is paused.</summary>
    public Tween<float> FadeVolume(string parameter, float targetValue, double duration) =>
        Tween.To(() => GetVolume(parameter), volume => SetVolume(parameter, volume), targetValue, duration, Ease.InOutSine).InRealTime();

    public void SetSfxVolume(float value) => SetVolume(SfxVolume, value);

    public void SetMusicVolume(float value) => SetVolume(MusicVolume, value);

    public void FadeSfxVolume(float value) => FadeVolume(SfxVolume, Math.Clamp(value, 0, 1), VolumeTweenDuration);

    public void FadeMusicVolume(float value) => FadeVolume(MusicVolume, Math.Clamp(value, 0, 1), VolumeTweenDuration);

    /// <summary>For the map and all menus. Does nothing if it is already playing.</summary>
    public void CrossFadeToMenuMusic()
    {
        if (currentMusic == Music.Menu)
            return;
        currentMusic = Music.Menu;
        CrossFade(
            MenuMusicVolume, GameMusicVolume,
            begin: () => SetAmbienceSourceActive(menuMusic, true),
            changeAmbience: () =>
            {
                SetAmbienceSourceActive(battleAmbience, false);
                SetAmbienceSourceActive(mapAmbience, !isInDungeon);
            },
            end: () => SetAmbienceSourceActive(GetCurrentFightSource(), false));
    }

    /// <summary>Plays the fight music of this place. Does nothing if fight music is already playing.</summary>
    public void CrossFadeToFightMusic(Backgrounds background)
    {
        if (currentMusic == Music.Fight)
            return;
        currentMusic = Music.Fight;
        var oldBackground = currentBackground;
        currentBackground = background;
        CrossFade(
            GameMusicVolume, MenuMusicVolume,
            begin: () =>
            {
                StopOldFightSource(oldBackground);
                SetAmbienceSourceActive(GetCurrentFightSource(), true);
            },
            changeAmbience: () =>
            {
                SetAmbienceSourceActive(mapAmbience, false);
                SetAmbienceSourceActive(battleAmbience, true);
            },
            end: () => SetAmbienceSourceActive(menuMusic, false));
    }

    /// <summary>The dungeon has its own ambience, but the same music as the map.</summary>
    public void SetDungeonAmbienceActive(bool active)
    {
        isInDungeon = active;
        SetAmbienceSourceActive(mapAmbience, !active);
        foreach (var source in dungeonAmbience)
            SetAmbienceSourceActive(source, active);
    }

    /// <summary>Fades music or ambience in or out.</summary>
    static void SetAmbienceSourceActive(SoundSource source, bool active)
    {
        if (source.IsPlaying == active)
            return;
        if (active)
            source.Play(VolumeTweenDuration);
        else
            source.Stop(VolumeTweenDuration);
    }

    /// <summary>Places without their own music use the general fight music.</summary>
    SoundSource GetFightSource(Backgrounds background)
    {
        var name = $"Music:Fight:{background}";
        return player.GetSource(player.Has(name) ? name : "Music:Fight");
    }

    SoundSource GetCurrentFightSource() => GetFightSource(currentBackground);

    void StopOldFightSource(Backgrounds oldBackground)
    {
        if (GetFightSource(oldBackground) is var old && old != GetCurrentFightSource())
            SetAmbienceSourceActive(old, false);
    }

    /// <summary>Stops a running cross-fade. The new one continues from its current volumes.</summary>
    void CrossFade(string fadedIn, string fadedOut, Action begin, Action changeAmbience, Action end)
    {
        crossFade?.Stop();
        crossFade = new Sequence().InRealTime()
            .Call(begin)
            .Append(FadeVolume(AmbientSoundVolume, 0, VolumeCrossFadeDuration))
            .Join(FadeVolume(fadedOut, 0, VolumeCrossFadeDuration))
            .Join(FadeVolume(fadedIn, 1, VolumeCrossFadeDuration))
            .Call(changeAmbience)
            .Append(FadeVolume(AmbientSoundVolume, 1, VolumeCrossFadeDuration))
            .Call(end);
        crossFade.Start();
    }
}
