/*
 * Runs a SoundPlayer with isAudible off: unknown, empty and null names must not throw, and
 * IsPlaying must turn false at Stop, without waiting for the fade-out.
 */
namespace Engine.Tests;

public sealed class SoundPlayerTests
{
    [Fact]
    public void Without_an_audio_device_no_call_fails_and_IsPlaying_stays_correct()
    {
        using var player = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false);
        player.Play("ClickOpen");
        player.Play("no such sound");
        player.Play("");
        player.Play(null);

        var music = player.GetSource("Music:Menu");
        music.Play();
        Assert.True(music.IsPlaying);
        music.Stop(fadeOut: 1);
        Assert.False(music.IsPlaying);
    }
}
