namespace Engine;

/// <param name="Start">Steps from the beginning of the part.</param>
/// <param name="Length">In steps.</param>
/// <param name="Pitch">Semitones; 69 is the A of 440 hertz.</param>
/// <param name="Loudness">Linear.</param>
readonly record struct Note(int Start, int Length, int Pitch, float Loudness);
