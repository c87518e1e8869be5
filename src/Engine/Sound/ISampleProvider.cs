namespace Engine;

/// <summary>A source of sound for the mixer. It only moves on when it is read.</summary>
interface ISampleProvider
{
    /// <param name="output">Receives the next frames, left and right interleaved.</param>
    /// <returns>Frames written; fewer than requested only at the end.</returns>
    int Read(Span<float> output);
}
