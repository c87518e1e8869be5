namespace Engine.Sound;

/// <summary>A sound ready to be played: left and right in turn.</summary>
sealed class Clip(short[] samples)
{
    /// <summary>Frames a second of everything the engine renders and mixes.</summary>
    public const int Rate = 44100;

    public short[] Samples { get; } = samples;

    public int Frames => Samples.Length / 2;
}
