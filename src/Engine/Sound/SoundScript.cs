namespace Engine;

/// <summary>A sound as it is written: who plays which notes, and how it is played back.</summary>
sealed record SoundScript(string Name)
{
    public string Group { get; set; } = "effects";

    /// <summary>Linear.</summary>
    public float Loudness { get; set; } = 1;

    /// <summary>Semitones that each playing may be higher or lower.</summary>
    public float PitchVariation { get; set; }

    /// <summary>What is written so that nobody tires of it. A fanfare is the same each time.</summary>
    public bool ComesOften => PitchVariation > 0;

    /// <summary>Decibels that each playing may be softer.</summary>
    public float LoudnessVariation { get; set; }

    /// <summary>Seconds until it can begin again: so soon it would only be louder.</summary>
    public double ShortestPause { get; set; } = .03;

    public bool IsLoop { get; set; }

    /// <summary>Seconds a step.</summary>
    public double Step { get; set; } = 0.1;

    /// <summary>Seconds by which the players miss the beat, as people do.</summary>
    public float Looseness { get; set; }

    public float RoomLoudness { get; set; }

    public float RoomTime { get; set; } = 1;

    public Dictionary<string, Player> Players { get; } = [];

    public List<Part> Parts { get; } = [];

    /// <summary>Names of parts as they follow each other; empty plays each once.</summary>
    public List<string> Order { get; } = [];

    public sealed record Player(string Instrument, float Loudness = 1, float Pan = 0, int Transposition = 0);

    public sealed record Part(string Name)
    {
        public List<Line> Lines { get; } = [];

        public int Steps => Lines.Count == 0 ? 0 : Lines.Max(line => line.Steps);
    }

    /// <summary>What one player has to play in a part.</summary>
    public sealed record Line(string Player, IReadOnlyList<Note> Notes, int Steps);
}
