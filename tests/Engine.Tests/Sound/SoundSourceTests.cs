/*
 * Tests how a SoundSource stops and resumes music, by recognizing the position from the loudness.
 * The constructor builds a loop of four seconds: soft, middle, loud and silent. Loudest mixes the
 * given time, so every call also moves the music on.
 */
namespace Engine.Tests;

public sealed class SoundSourceTests
{
    readonly Mixer mixer = new();
    readonly SoundSource music;

    public SoundSourceTests()
    {
        // Each second has its own volume.
        var library = new SoundLibrary();
        new SoundReader(library, "test.txt").Read("""
            instrument flute
              tone sine 1 0
              envelope 0.01 0.1 1 0.01
            sound stairs
              loop
              step 1
              volume -12
              flute | A4? A4 A4! .
            """);
        music = new(mixer, new("music"), library.Stream(library.Sounds["stairs"]));
    }

    [Fact]
    public void Music_resumes_where_it_was_stopped()
    {
        music.Play();
        var (soft, middle) = (Loudest(1), Loudest(0.5));
        music.Stop();
        Loudest(0.1);
        // Five times the length of the loop, so music that kept running would be heard.
        Assert.Equal(0, Loudest(20));

        music.Play();
        // Playback resumes at about 1.5 seconds, so this skips into the loud third second, and the
        // next call ends before the silent fourth. After a restart from the beginning, the middle
        // volume would be measured instead.
        Loudest(0.6);
        var loud = Loudest(0.7);

        Assert.True(soft < middle * 0.7f && middle < loud * 0.7f, $"{soft} {middle} {loud}");
    }

    [Fact]
    public void Restarting_music_during_its_fade_out_does_not_play_it_twice()
    {
        music.Play();
        var soft = Loudest(0.3);
        music.Stop(fadeOut: 1);
        Loudest(0.3);
        music.Play(fadeIn: 0.1f);
        Loudest(0.15);

        // Less than a second has been played, so the music is still in its soft part. A second
        // copy would make it louder.
        Assert.Equal(soft, Loudest(0.1), soft * 0.01f);
    }

    /// <summary>Plays on for this time and returns the loudest sample.</summary>
    float Loudest(double seconds)
    {
        var output = new float[(int)(seconds * SoundClip.SampleRate) * 2];
        mixer.Mix(output);
        return output.Max();
    }
}
