namespace Engine.Tests;

public sealed class SoundPlayerTests
{
    [Fact]
    public void Without_a_device_every_call_is_silent_and_sources_still_know_whether_they_play()
    {
        using var player = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false);
        player.Play("ClickOpen");
        player.Play("no such sound");
        player.Play("");
        player.Play(null);

        var music = player.Source("Music:Menu");
        music.Play();
        Assert.True(music.IsPlaying);
        music.Stop(fadeOut: 1);
        Assert.False(music.IsPlaying);
    }
}
