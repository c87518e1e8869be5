namespace Engine;

/// <summary>One of the tones that make up a note.</summary>
/// <param name="FrequencyFactor">The frequency as a multiple of the note's.</param>
/// <param name="Loudness">Linear.</param>
/// <param name="DecayFactor">How many times faster than the instrument it fades out, as the high tones of a struck object do.</param>
sealed record Tone(Waveform Waveform, float FrequencyFactor, float Loudness, float DecayFactor);
