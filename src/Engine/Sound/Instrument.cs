namespace Engine;

/// <summary>How a note sounds. Times are in seconds, frequencies in hertz, distances of pitch in semitones.</summary>
sealed record Instrument
{
    public List<Tone> Tones { get; } = [];

    public float Attack { get; set; } = 0.005f;

    /// <summary>How long the note takes to sink, nearly, to <see cref="Sustain"/>.</summary>
    public float Decay { get; set; } = 0.3f;

    public float Sustain { get; set; }

    public float Release { get; set; } = 0.1f;

    /// <summary>The note starts this far from its pitch and arrives after <see cref="BendTime"/>.</summary>
    public float Bend { get; set; }

    public float BendTime { get; set; } = 0.05f;

    public float VibratoDepth { get; set; }

    public float VibratoRate { get; set; } = 5;

    /// <summary>How much of the loudness comes and goes, 0 to 1.</summary>
    public float TremoloDepth { get; set; }

    public float TremoloRate { get; set; } = 4;

    /// <summary>Only what is below passes; it moves from the first to the second frequency in the given time.</summary>
    public float LowPassFrom { get; set; }

    public float LowPassTo { get; set; }

    public float LowPassTime { get; set; } = 0.1f;

    /// <summary>0 is plain, towards 1 the frequencies at the edge ring.</summary>
    public float Resonance { get; set; }

    public float HighPass { get; set; }
}
