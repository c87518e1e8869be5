namespace Engine;

/// <summary>One of the tones an instrument sounds together for a note.</summary>
/// <param name="Waveform">Its shape.</param>
/// <param name="Multiple">Its frequency in multiples of the note's.</param>
/// <param name="Loudness">Linear.</param>
/// <param name="Fading">How many times faster than the instrument it dies away; high tones of a struck thing do.</param>
sealed record Tone(Waveform Waveform, float Multiple, float Loudness, float Fading);
