/*
 * Tests the mixer by its output: a test starts sounds in a group, mixes a number of stereo frames
 * and compares the samples with the expected loudness. Playback advances when a test mixes, so
 * LastOf both moves time on and measures. xUnit creates a new instance for each test case, so no
 * playing sound or group volume carries over to the next one.
 */
namespace Engine.Tests;

public sealed class MixerTests
{
    readonly Mixer mixer = new();
    readonly SoundGroup all = new("all");
    /// <summary>
    /// Half of full scale, as 16384 / 32768 = 0.5. At two samples per frame it lasts half a second.
    /// </summary>
    readonly SoundClip constant = new([.. Enumerable.Repeat((short)16384, SoundClip.SampleRate)]);

    /// <summary>
    /// -6.0206 decibels are a factor of 10^(-6.0206 / 20) = 0.5. With that on both levels, the
    /// sample becomes 0.5 * 0.5 * 0.5 = 0.125.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.5)]
    [InlineData(-6.0206, 0, 0.25)]
    [InlineData(-6.0206, -6.0206, 0.125)]
    [InlineData(-80, 0, 0)]
    [InlineData(0, -200, 0)]
    public void The_volume_of_a_group_is_multiplied_by_the_volume_of_its_parent(float parentDecibels, float decibels, float expected)
    {
        var part = new SoundGroup("part", all);
        mixer.Start(new ClipPlayback(constant), part);
        all.Decibels = parentDecibels;
        part.Decibels = decibels;

        Assert.Equal(expected, LastOf(1000), 0.001f);
    }

    [Fact]
    public void Many_loud_sounds_together_do_not_clip()
    {
        for (var i = 0; i < 100; i++)
            mixer.Start(new ClipPlayback(constant), all);
        var output = new float[4000];

        mixer.Mix(output);

        // A plain sum would reach 100 * 0.5 = 50. The lower bound rejects a mix that avoids
        // clipping by becoming almost silent.
        Assert.InRange(output.Max(), 0.5f, 1);
    }

    [Fact]
    public void In_a_busy_group_only_sounds_with_softensInCrowd_get_softer()
    {
        var soft = new SoundClip([.. Enumerable.Repeat((short)1638, SoundClip.SampleRate)]);
        Assert.Equal(.05f, AddSound(softensInCrowd: true), .001f);
        for (var i = 0; i < 7; i++)
            AddSound(softensInCrowd: true);
        // Eight softening sounds are playing by now, so the ninth adds half of what the first one
        // did.
        Assert.Equal(.025f, AddSound(softensInCrowd: true), .001f);
        Assert.Equal(.05f, AddSound(softensInCrowd: false), .001f);

        // Returns how much louder the mix gets.
        float AddSound(bool softensInCrowd)
        {
            var before = LastOf(100);
            mixer.Start(new ClipPlayback(soft), all, softensInCrowd: softensInCrowd);
            return LastOf(100) - before;
        }
    }

    [Fact]
    public void A_stopped_sound_fades_out_and_frees_its_voice()
    {
        // Voices that stayed occupied after a fade-out would pile up over these rounds.
        for (var round = 0; round < 100; round++)
        {
            var sound = new ClipPlayback(constant);
            mixer.Start(sound, all);
            Assert.Equal(0.5f, LastOf(1000), 0.001f);

            mixer.Stop(sound, fadeOut: 0.1f);

            // Halfway through the fade, half of the 0.5 is left.
            Assert.Equal(0.25f, LastOf(SoundClip.SampleRate / 20), 0.03f);
            Assert.Equal(0, LastOf(SoundClip.SampleRate / 10));
        }
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        var library = new SoundLibrary();
        new SoundReader(library, "test.txt").Read("""
            instrument flute
              tone sine 1 -20
            sound music
              room -10 1
              step 0.02
              flute | A4+C5 E5 . G5
            """);
        mixer.Start(library.Stream(library.Sounds["music"])!, all);
        // The low speed stretches the clip tenfold, which keeps these voices busy for longer.
        for (var i = 0; i < 20; i++)
            mixer.Start(new ClipPlayback(constant, speed: 0.1f), all);
        var output = new float[1024];
        // Runs before the measurement so that one-time allocations are not counted.
        for (var i = 0; i < 100; i++)
            mixer.Mix(output);
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (var i = 0; i < 100; i++)
                mixer.Mix(output);
        }));
    }

    /// <summary>Mixes this many frames and returns the last sample.</summary>
    float LastOf(int frames)
    {
        var output = new float[frames * 2];
        mixer.Mix(output);
        return output[^1];
    }
}
