namespace Engine;

/// <summary>Something the mixer can play. It stands still while nobody reads it.</summary>
interface IPlayable
{
    /// <param name="output">Gets the next frames, left and right in turn.</param>
    /// <returns>The frames written; fewer than asked for at the end.</returns>
    int Read(Span<float> output);
}
