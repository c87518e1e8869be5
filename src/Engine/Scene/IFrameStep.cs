namespace Engine;

/// <summary>Something that the main loop moves on once a frame, before the updates.</summary>
interface IFrameStep
{
    /// <returns>Whether it is over and can be forgotten.</returns>
    bool Advance();
}
