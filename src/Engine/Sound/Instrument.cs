namespace Engine;

/// <summary>Defines how a note sounds. Times are in seconds, frequencies in hertz, differences of pitch in semitones.</summary>
sealed record Instrument
{
    public List<Tone> Tones { get; } = [];

    public float Attack { get; set; } = 0.005f;

    /// <summary>The time until the level has almost fallen to <see cref="Sustain"/>.</summary>
    public float Decay { get; set; } = 0.3f;

    public float Sustain { get; set; }

    public float Release { get; set; } = 0.1f;

    /// <summary>The difference of pitch at the start, which disappears within <see cref="BendTime"/>.</summary>
    public float Bend { get; set; }

    public float BendTime { get; set; } = 0.05f;

    public float VibratoDepth { get; set; }

    public float VibratoRate { get; set; } = 5;

    /// <summary>The fraction of the loudness that varies, 0 to 1.</summary>
    public float TremoloDepth { get; set; }

    public float TremoloRate { get; set; } = 4;

    /// <summary>The cutoff moves from here to <see cref="LowPassTo"/> within <see cref="LowPassTime"/>. 0 turns the filter off.</summary>
    public float LowPassFrom { get; set; }

    public float LowPassTo { get; set; }

    public float LowPassTime { get; set; } = 0.1f;

    /// <summary>From 0 (none) to 1 (rings at the cutoff).</summary>
    public float Resonance { get; set; }

    /// <summary>The cutoff. 0 turns the filter off.</summary>
    public float HighPass { get; set; }
}
