/*
 * Tests the text format for sounds from reading to rendered samples. Most tests append a few lines
 * to the flute instrument, let SoundReader fill a library and then examine the clip or stream that
 * the library makes of them. Samples are interleaved in stereo, so frame i starts at index i * 2,
 * and times in seconds become indexes through SampleRate. The last test loads the shipped sounds
 * instead.
 */
namespace Engine.Tests;

public sealed class SoundLibraryTests
{
    const string flute = """
        instrument flute
          tone sine 1 0
          envelope 0.01 0.1 1 0.05

        """;

    [Theory]
    [InlineData("A4 -", 440)]
    [InlineData("C#3 -", 138.59)]
    [InlineData("Eb6 -", 1244.5)]
    public void Notes_have_the_right_frequency(string notes, double frequency)
    {
        var clip = Render($"{flute}sound s\n volume -6\n step 0.5\n flute | {notes}");

        // Counts how often the left channel rises through zero in the 0.8 seconds between 0.1 and
        // 0.9, away from the start and end of the note. A4 gives about 352 rises, and 352 / 0.8 =
        // 440. The tolerance of 1% is far less than a semitone, which is about 6%.
        var (rises, from, to) = (0, SoundClip.SampleRate / 10, SoundClip.SampleRate * 9 / 10);
        for (var i = from; i < to; i++)
            if (clip.Samples[i * 2] < 0 && clip.Samples[i * 2 + 2] >= 0)
                rises++;
        Assert.Equal(frequency, rises / 0.8, frequency * 0.01);
    }

    [Fact]
    public void Repeated_bars_held_notes_and_the_order_of_parts_are_played_as_written()
    {
        var clip = Render($"{flute}sound s\n step 0.1\n order b a\n part a\n flute | A4 - . | %\n part b\n flute | . .");

        // Part b comes first with two silent steps, then the bar "A4 - ." is played twice because
        // of the %. Each window starts 0.06 seconds into its step, when a note that ended with the
        // step before has faded.
        var isAudible = Enumerable.Range(0, 7).Select(step => Loudest(clip, step * 0.1 + 0.06, step * 0.1 + 0.09) > 3000);
        Assert.Equal([false, false, true, true, false, true, true], isAudible);
    }

    [Fact]
    public void Looping_music_restarts_after_its_last_bar_without_an_audible_gap()
    {
        var library = Read($"{flute}sound s\n volume -12\n loop\n room -6 1\n step 0.25\n flute | . . . A4");
        var samples = new float[SoundClip.SampleRate * 5 * 2];
        library.Stream(library.Sounds["s"])!.Read(samples);

        foreach (var pass in new[] { 1, 2, 3, 4 })
        {
            // Four steps of 0.25 seconds make a loop of one second, so pass n starts at n *
            // SampleRate frames.
            var loopStart = pass * SoundClip.SampleRate * 2;
            // The loop begins with rests, so anything heard here is reverb from the pass before.
            Assert.True(samples[loopStart..(loopStart + 1000)].Max() > 0.03f, "The reverb of the last note stops at the end of the loop.");
            // Compares neighbouring samples of the left channel across the seam, where a jump
            // would be heard as a click.
            Assert.InRange(samples[loopStart] - samples[loopStart - 2], -0.08f, 0.08f);
            // This window lies within the final A4, the next one in the rest before it.
            Assert.InRange(samples[(loopStart - 10000)..(loopStart - 5000)].Max(), 0.4f, 0.9f);
            Assert.InRange(samples[(loopStart - 30000)..(loopStart - 25000)].Max(), 0, 0.2f);
        }
    }

    [Theory]
    [InlineData("sound bad\n flute | H4", "line 5: \"H4\" is not a note")]
    [InlineData("sound bad\n volume loud\n flute | A4", "line 5: \"loud\" is not a number")]
    [InlineData("sound bad\n loop\n flute | A4 .\n flute | A4", "steps")]
    [InlineData("sound bad\n order a\n part b\n flute | A4", "there is no part \"a\"")]
    [InlineData("sound bad\n tuba | A4", "there is no instrument \"tuba\"")]
    [InlineData("sound bad", "there are no notes")]
    [InlineData("sound", "\"sound\" needs more words")]
    [InlineData("sound bad\n step -1\n flute | A4", "above 0")]
    [InlineData("sound bad\n step 1e9\n flute | A4", "would last 1000000000 seconds")]
    [InlineData("instrument tuba\n envelope 0 -1 0 0", "times from 0 to 60")]
    public void An_invalid_sound_is_logged_once_and_does_not_affect_the_others(string text, string expected)
    {
        using var log = new LogRecorder();
        var library = Read($"{flute}{text}\nsound good\n flute | A4");
        // Some errors already keep the sound out of the library, others show up when it is
        // rendered. Either way there must be one log line in total.
        if (library.Sounds.TryGetValue("bad", out var bad))
            Assert.Null(library.Render(bad));

        Assert.Contains(expected, Assert.Single(log.Lines).Text);
        Assert.NotNull(library.Render(library.Sounds["good"]));
    }

    [Fact]
    public void Every_shipped_sound_is_audible_and_does_not_clip()
    {
        var library = SoundLibrary.Load(Path.Combine(AppContext.BaseDirectory, "content", "sounds"));
        // The names that the code of the game uses.
        foreach (var name in new[]
        {
            "ClickOpen", "ClickClose", "ClickOk", "ClickCancel", "ClickPurchase", "Switch_Tab", "Upgrade", "Evolve",
            "Reset", "Reward", "Collect", "Collect_Resources", "Artifact_Equip", "Artifact_Reveal", "Spin_Tick", "Spin_Win",
            "Battle:Start", "Buff:Magic", "Buff:Aura", "Debuff:Magic", "Debuff:Curse", "Debuff:Slow", "Heal:Magic",
            "Heal:Aura", "Hit:Shock", "Music:Menu", "Music:Fight",
        })
            Assert.Contains(name, library.Sounds);

        // Renders on several threads at once, so Render has to cope with concurrent calls on one
        // library.
        Assert.All(library.Sounds.Values.AsParallel().Select(library.Render), clip =>
        {
            Assert.NotNull(clip);
            // A peak of 32767 counts as clipped, and one below 32767 / 20 = 1638 as too quiet.
            Assert.InRange(Loudest(clip, 0, clip.Frames / (double)SoundClip.SampleRate), short.MaxValue / 20, short.MaxValue - 1);
        });
    }

    static SoundClip Render(string text)
    {
        var library = Read(text);
        return library.Render(library.Sounds["s"])!;
    }

    static SoundLibrary Read(string text)
    {
        var library = new SoundLibrary();
        new SoundReader(library, "test.txt").Read(text);
        return library;
    }

    /// <summary>
    /// The cast to int is needed because Math.Abs throws for the short value -32768.
    /// </summary>
    static int Loudest(SoundClip clip, double from, double to) =>
        clip.Samples[((int)(from * SoundClip.SampleRate) * 2)..((int)(to * SoundClip.SampleRate) * 2)].Max(sample => Math.Abs((int)sample));
}
