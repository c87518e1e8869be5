namespace Engine;

/// <summary>A note of a <see cref="StreamedSound"/>, with everything that was random decided.</summary>
/// <param name="Start">Frames from the beginning of the piece.</param>
/// <param name="Pitch">Semitones; 69 is the A of 440 hertz.</param>
/// <param name="HeldSeconds">Seconds until the note is released.</param>
/// <param name="Seed">Makes the noise of each note different.</param>
/// <param name="LeftLoudness">Linear loudness.</param>
/// <param name="RightLoudness">Linear loudness.</param>
readonly record struct PlannedNote(
    int Start, Instrument Instrument, float Pitch, float HeldSeconds, uint Seed, float LeftLoudness, float RightLoudness);
