using Engine.Sound;
using Engine.Testing;

namespace Engine.Tests.Sound;

public sealed class MixerTests
{
    readonly Mixer mixer = new();
    readonly SoundGroup all = new("all");
    readonly Clip steady = new([.. Enumerable.Repeat((short)16384, Clip.Rate)]);

    [Theory]
    [InlineData(0, 0, 0.5)]
    [InlineData(-6.0206, 0, 0.25)]
    [InlineData(-6.0206, -6.0206, 0.125)]
    [InlineData(-80, 0, 0)]
    [InlineData(0, -200, 0)]
    public void Volumes_of_a_group_and_the_one_above_multiply(float above, float below, float heard)
    {
        var part = new SoundGroup("part", all);
        mixer.Start(steady, part);
        all.Decibels = above;
        part.Decibels = below;

        Assert.Equal(heard, LastOf(1000), 0.001f);
    }

    [Fact]
    public void Many_loud_sounds_together_stay_within_what_a_loudspeaker_can_do()
    {
        for (var i = 0; i < 100; i++) mixer.Start(steady, all);
        var output = new float[4000];

        mixer.Mix(output);

        Assert.InRange(output.Max(), 0.5f, 1);
    }

    [Fact]
    public void A_loop_goes_on_until_its_fade_has_ended_and_then_frees_its_place()
    {
        var id = mixer.Start(steady, all, isLoop: true);
        Assert.Equal(0.5f, LastOf(Clip.Rate * 3), 0.001f);

        mixer.Stop(id, fadeOut: 1);

        Assert.False(mixer.IsPlaying(id));
        Assert.Equal(0.25f, LastOf(Clip.Rate / 2), 0.01f);
        Assert.Equal(0, LastOf(Clip.Rate));
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        for (var i = 0; i < 20; i++) mixer.Start(steady, all, speed: 1.1f, isLoop: true);
        var output = new float[1024];
        mixer.Mix(output);
        Assert.Equal(0, Garbage.LeftBy(() =>
        {
            for (var i = 0; i < 100; i++) mixer.Mix(output);
        }));
    }

    float LastOf(int frames)
    {
        var output = new float[frames * 2];
        mixer.Mix(output);
        return output[^1];
    }
}
