namespace Engine;

/// <summary>A sound as a text file defines it: its notes, and how they are played.</summary>
sealed record SoundScript(string Name)
{
    public string Group { get; set; } = "effects";

    /// <summary>Linear.</summary>
    public float Loudness { get; set; } = 1;

    /// <summary>Semitones by which each playback may be higher or lower.</summary>
    public float PitchVariation { get; set; }

    /// <summary>Frequent sounds vary in pitch. A fanfare is the same each time.</summary>
    public bool IsFrequent => PitchVariation > 0;

    /// <summary>Decibels by which each playback may be softer.</summary>
    public float LoudnessVariation { get; set; }

    /// <summary>Minimum seconds between two starts. Sooner the second would only make the first louder.</summary>
    public double MinInterval { get; set; } = .03;

    public bool IsLoop { get; set; }

    /// <summary>Seconds per step.</summary>
    public double Step { get; set; } = 0.1;

    /// <summary>Seconds by which notes may be late, as with human players.</summary>
    public float TimingVariation { get; set; }

    /// <summary>Linear. 0 turns the reverb off.</summary>
    public float ReverbLoudness { get; set; }

    /// <summary>Seconds until the reverb has faded out.</summary>
    public float ReverbTime { get; set; } = 1;

    public Dictionary<string, Track> Tracks { get; } = [];

    public List<Part> Parts { get; } = [];

    /// <summary>Names of the parts in the order of playing. If empty, each part is played once.</summary>
    public List<string> Order { get; } = [];

    /// <summary>An instrument, and how it is played in this sound. The text files call it a player.</summary>
    /// <param name="Loudness">Linear.</param>
    /// <param name="Pan">-1 is left, 1 is right.</param>
    /// <param name="Transposition">Semitones.</param>
    public sealed record Track(string Instrument, float Loudness = 1, float Pan = 0, int Transposition = 0);

    public sealed record Part(string Name)
    {
        public List<Line> Lines { get; } = [];

        public int Steps => Lines.Count == 0 ? 0 : Lines.Max(line => line.Steps);
    }

    /// <summary>The notes of one track in a part.</summary>
    public sealed record Line(string Track, IReadOnlyList<Note> Notes, int Steps);
}
