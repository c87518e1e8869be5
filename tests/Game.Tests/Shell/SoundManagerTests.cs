/*
 * Checks which sources play, and how loud, while SoundManager fades between menu, fight and
 * dungeon. The player is silent, but its sources still report whether they are playing. Time
 * passes only through the stage, and waits are given in multiples of HalfCrossFade so that each
 * check falls at a known point of a fade.
 */
namespace Brindlefog.Tests;

public sealed class SoundManagerTests : IDisposable
{
    const double HalfCrossFade = .8;

    readonly TestStage stage = new();
    readonly SoundPlayer player = new(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false);
    readonly SoundManager sound;

    public SoundManagerTests() => sound = new(player);

    public void Dispose()
    {
        player.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void Menu_music_cross_fades_to_the_fight_music_of_the_battleground()
    {
        sound.CrossFadeToMenuMusic();
        // 2.1 halves are 1.68 seconds, just past a full cross fade of 1.6.
        stage.Wait(2.1 * HalfCrossFade);
        Assert.Equal(["Music:Menu", "Ambience:Map"], Playing());

        sound.CrossFadeToFightMusic(Backgrounds.LAVA);
        // After .4 seconds both tracks are equally loud and the map ambience still plays. After
        // 1.2 seconds the ambience has changed but the menu music is still fading, and after 2
        // seconds it has stopped.
        stage.Wait(.5 * HalfCrossFade);
        Assert.Equal(["Music:Menu", "Music:Fight:LAVA", "Ambience:Map"], Playing());
        Assert.Equal(sound.GetVolume(SoundManager.MenuMusicVolume), sound.GetVolume(SoundManager.GameMusicVolume), .05f);
        stage.Wait(HalfCrossFade);
        Assert.Equal(["Music:Menu", "Music:Fight:LAVA", "Ambience:Battle"], Playing());
        stage.Wait(HalfCrossFade);
        Assert.Equal(["Music:Fight:LAVA", "Ambience:Battle"], Playing());
        Assert.Equal((0, 1, 1), Volumes());
    }

    [Fact]
    public void No_battle_sound_keeps_playing_after_a_quick_change_from_a_fight_to_the_dungeon()
    {
        sound.CrossFadeToMenuMusic();
        stage.Wait(2.1 * HalfCrossFade);
        sound.CrossFadeToFightMusic(Backgrounds.FOREST);
        stage.Wait(1.5 * HalfCrossFade);
        // Turns back in the middle of the fade, when the battle ambience may already play. Neither
        // this fade nor the one before may bring it back once the dungeon is active.
        sound.CrossFadeToMenuMusic();
        stage.Wait(.5 * HalfCrossFade);
        sound.SetDungeonAmbienceActive(true);
        stage.Wait(3 * HalfCrossFade);
        Assert.Equal(["Music:Menu", "Ambience:Dungeon", "Ambience:Dungeon:Workshop"], Playing());
        Assert.Equal((1, 0, 1), Volumes());

        sound.SetDungeonAmbienceActive(false);
        // No wait comes before this check: leaving the dungeon switches the ambience at once.
        Assert.Equal(["Music:Menu", "Ambience:Map"], Playing());
    }

    /// <summary>
    /// 1.7 is clamped to 1, which is 0 dB. Half the volume is 20 · log10(.5) = -6.02 dB. -.3 is
    /// clamped to 0, whose logarithm has no finite value, so -80 dB stands for silence.
    /// </summary>
    [Theory]
    [InlineData(1.7f, 0f)]
    [InlineData(.5f, -6.02f)]
    [InlineData(-.3f, -80f)]
    public void The_music_volume_is_clamped_and_converted_to_decibels(float volume, float decibels)
    {
        sound.SetMusicVolume(volume);
        Assert.Equal(decibels, player.Music.Decibels, .01f);
        // Back to full volume, so that the fade has to reach the quieter values by itself.
        sound.SetMusicVolume(1);
        sound.FadeMusicVolume(volume);
        stage.Wait(1);
        Assert.Equal(decibels, player.Music.Decibels, .01f);
    }

    /// <summary>
    /// The names come in the order of this list, not in the order in which the sources started.
    /// </summary>
    IEnumerable<string> Playing() =>
        ((string[])
            [
                "Music:Menu", "Music:Fight", "Music:Fight:FOREST", "Music:Fight:LAVA",
                "Ambience:Map", "Ambience:Battle", "Ambience:Dungeon", "Ambience:Dungeon:Workshop",
            ])
            .Where(name => player.GetSource(name).IsPlaying);

    (double Menu, double Game, double Ambience) Volumes() =>
        (Round(SoundManager.MenuMusicVolume), Round(SoundManager.GameMusicVolume), Round(SoundManager.AmbientSoundVolume));

    /// <summary>
    /// Rounded because the tuples are compared exactly and a fade may end a tiny fraction off.
    /// </summary>
    double Round(string parameter) => Math.Round(sound.GetVolume(parameter), 2);
}
