namespace Engine;

/// <summary>A rendered sound, with left and right samples interleaved.</summary>
sealed class SoundClip(short[] samples)
{
    /// <summary>Frames per second of everything that the engine renders and mixes.</summary>
    public const int SampleRate = 44100;

    /// <summary>Seconds for notes and reverb to fade out after the last step.</summary>
    const int TailTime = 4;

    /// <summary>Samples up to this level can't be heard. They are cut off at the end.</summary>
    const float Silence = 0.0003f;

    public short[] Samples { get; } = samples;

    public int Frames => Samples.Length / 2;

    /// <summary>Renders the sound once, until it has faded out.</summary>
    /// <exception cref="FormatException">The sound can't be played.</exception>
    public static SoundClip Render(SoundScript script, IReadOnlyDictionary<string, Instrument> instruments)
    {
        var sound = new StreamedSound(script, instruments, loops: false);
        var output = new float[(sound.Frames + TailTime * SampleRate) * 2];
        sound.Read(output);

        var frames = output.AsSpan().LastIndexOfAnyExceptInRange(-Silence, Silence) / 2 + 1;
        var peak = Math.Max(1, output.Max(Math.Abs));
        return new([.. output.Take(frames * 2).Select(sample => (short)(sample * short.MaxValue / peak))]);
    }
}
