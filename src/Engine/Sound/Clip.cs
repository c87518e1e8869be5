namespace Engine;

/// <summary>A sound ready to be played: left and right in turn.</summary>
sealed class Clip(short[] samples)
{
    /// <summary>Frames a second of everything the engine renders and mixes.</summary>
    public const int Rate = 44100;

    const int TailTime = 4;
    const float Silence = 0.0003f;

    public short[] Samples { get; } = samples;

    public int Frames => Samples.Length / 2;

    /// <summary>Plays the sound once, until it has died away.</summary>
    /// <exception cref="FormatException">The sound cannot be played.</exception>
    public static Clip Record(SoundScript script, IReadOnlyDictionary<string, Instrument> instruments)
    {
        var performance = new Performance(script, instruments, goesRound: false);
        var heard = new float[(performance.Frames + TailTime * Rate) * 2];
        performance.Read(heard);

        var length = heard.AsSpan().LastIndexOfAnyExceptInRange(-Silence, Silence) / 2 * 2 + 2;
        var peak = Math.Max(1, heard.Max(Math.Abs));
        return new([.. heard.Take(length).Select(sample => (short)(sample * short.MaxValue / peak))]);
    }
}
