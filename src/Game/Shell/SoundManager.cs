using Engine.Sound;

namespace Brindlefog.Shell;

/// <summary>Which music and which ambience go with what the player is doing, and how loud all of it is.</summary>
public sealed class SoundManager
{
    const float CrossFade = 1.2f;

    readonly SoundPlayer player;
    readonly SoundSource menuMusic;
    readonly SoundSource fightMusic;
    readonly SoundSource mapAmbience;
    readonly SoundSource battleAmbience;
    readonly SoundSource[] dungeonAmbience;
    SoundSource? music;

    public SoundManager(SoundPlayer player)
    {
        this.player = player;
        menuMusic = player.Source("Music:Menu");
        fightMusic = player.Source("Music:Fight");
        mapAmbience = player.Source("Ambience:Map");
        battleAmbience = player.Source("Ambience:Battle");
        dungeonAmbience = [player.Source("Ambience:Dungeon"), player.Source("Ambience:Dungeon:Workshop")];
    }

    /// <summary>0 is silent, 1 as loud as it gets.</summary>
    public void SetSfxVolume(float volume) => player.Effects.Decibels = ToDecibels(volume);

    public void SetMusicVolume(float volume) => player.Music.Decibels = ToDecibels(volume);

    /// <summary>For the map and all menus. Goes on where it plays already.</summary>
    public void CrossFadeToMenuMusic() => ChangeTo(menuMusic, mapAmbience);

    public void CrossFadeToFightMusic() => ChangeTo(fightMusic, battleAmbience);

    /// <summary>The dungeon has other noises than the map, but the same music.</summary>
    public void SetDungeonAmbienceActive(bool isActive)
    {
        Switch(mapAmbience, !isActive);
        foreach (var source in dungeonAmbience)
            Switch(source, isActive);
    }

    static float ToDecibels(float volume) => 20 * MathF.Log10(Math.Clamp(volume, .0001f, 1));

    void ChangeTo(SoundSource next, SoundSource ambience)
    {
        if (music == next)
            return;
        music = next;
        foreach (var source in (SoundSource[])[menuMusic, fightMusic, mapAmbience, battleAmbience, .. dungeonAmbience])
            Switch(source, source == next || source == ambience);
    }

    static void Switch(SoundSource source, bool isOn)
    {
        if (source.IsPlaying == isOn)
            return;
        if (isOn)
            source.Play(CrossFade);
        else
            source.Stop(CrossFade);
    }
}
