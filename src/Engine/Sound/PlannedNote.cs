namespace Engine;

/// <summary>A note as it will be played: who, when and how loud on which side is decided.</summary>
/// <param name="Start">Frames after the beginning of the piece.</param>
/// <param name="Instrument">What sounds.</param>
/// <param name="Pitch">Semitones; 69 is the A of 440 hertz.</param>
/// <param name="Held">Seconds until the note is let go.</param>
/// <param name="Seed">Makes noise differ from note to note.</param>
/// <param name="ToLeft">Linear.</param>
/// <param name="ToRight">Linear.</param>
readonly record struct PlannedNote(
    int Start, Instrument Instrument, float Pitch, float Held, uint Seed, float ToLeft, float ToRight);
