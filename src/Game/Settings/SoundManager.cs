namespace Brindlefog;

/// <summary>
/// Which music and which ambience go with what the player is doing, and how loud all of it is. Each piece goes on where
/// it was left, so that its end is heard too.
/// </summary>
public sealed class SoundManager
{
    public const string SfxVolume = "SFXVolume";
    public const string MusicVolume = "MusicVolume";
    public const string AmbientSoundVolume = "AmbientSoundVolume";
    public const string GameMusicVolume = "GameMusicVolume";
    public const string MenuMusicVolume = "MenuMusicVolume";

    const double VolumeTweenDuration = .5;

    /// <summary>One half of it: the music changes in the first, the new ambience comes in the second.</summary>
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
        menuMusic = player.Source("Music:Menu");
        mapAmbience = player.Source("Ambience:Map");
        battleAmbience = player.Source("Ambience:Battle");
        dungeonAmbience = [player.Source("Ambience:Dungeon"), player.Source("Ambience:Dungeon:Workshop")];
        SetVolume(GameMusicVolume, 0);
        SetVolume(MenuMusicVolume, 0);
    }

    enum Music { None, Menu, Fight }

    /// <summary>Of one of the five volumes above, from 0 to 1; an unknown one is silent.</summary>
    public float GetVolume(string parameter) => groups.TryGetValue(parameter, out var group) ? MathF.Pow(10, group.Decibels / 20) : 0;

    /// <param name="parameter">One of the five volumes above.</param>
    /// <param name="value">0 is silent, 1 as loud as it gets.</param>
    public void SetVolume(string parameter, float value)
    {
        if (groups.TryGetValue(parameter, out var group))
            group.Decibels = 20 * MathF.Log10(Math.Clamp(value, .0001f, 1));
    }

    /// <summary>Changes a volume by and by, also while the game stands still.</summary>
    public Tween<float> FadeVolume(string parameter, float targetValue, double duration) =>
        Tween.To(() => GetVolume(parameter), volume => SetVolume(parameter, volume), targetValue, duration, Ease.InOutSine).InRealTime();

    public void SetSfxVolume(float value) => SetVolume(SfxVolume, value);

    public void SetMusicVolume(float value) => SetVolume(MusicVolume, value);

    public void FadeSfxVolume(float value) => FadeVolume(SfxVolume, Math.Clamp(value, 0, 1), VolumeTweenDuration);

    public void FadeMusicVolume(float value) => FadeVolume(MusicVolume, Math.Clamp(value, 0, 1), VolumeTweenDuration);

    /// <summary>For the map and all menus. Goes on where it plays already.</summary>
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

    /// <summary>The music of this place, for as long as the player fights.</summary>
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

    /// <summary>The dungeon has other noises than the map, but the same music.</summary>
    public void SetDungeonAmbienceActive(bool active)
    {
        isInDungeon = active;
        SetAmbienceSourceActive(mapAmbience, !active);
        foreach (var source in dungeonAmbience)
            SetAmbienceSourceActive(source, active);
    }

    static void SetAmbienceSourceActive(SoundSource source, bool active)
    {
        if (source.IsPlaying == active)
            return;
        if (active)
            source.Play((float)VolumeTweenDuration);
        else
            source.Stop((float)VolumeTweenDuration);
    }

    /// <summary>A place without music of its own has that of all fights.</summary>
    SoundSource GetFightSource(Backgrounds background)
    {
        var name = $"Music:Fight:{background}";
        return player.Source(player.Has(name) ? name : "Music:Fight");
    }

    SoundSource GetCurrentFightSource() => GetFightSource(currentBackground);

    void StopOldFightSource(Backgrounds oldBackground)
    {
        if (GetFightSource(oldBackground) is var old && old != GetCurrentFightSource())
            SetAmbienceSourceActive(old, false);
    }

    /// <summary>One that is still going on ends where it stands: the new one begins from there.</summary>
    void CrossFade(string louder, string softer, Action begin, Action changeAmbience, Action end)
    {
        crossFade?.Stop();
        crossFade = new Sequence().InRealTime()
            .Call(begin)
            .Append(FadeVolume(AmbientSoundVolume, 0, VolumeCrossFadeDuration))
            .Join(FadeVolume(softer, 0, VolumeCrossFadeDuration))
            .Join(FadeVolume(louder, 1, VolumeCrossFadeDuration))
            .Call(changeAmbience)
            .Append(FadeVolume(AmbientSoundVolume, 1, VolumeCrossFadeDuration))
            .Call(end);
        crossFade.Start();
    }
}
