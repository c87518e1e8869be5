namespace Engine;

/// <summary>Work that the main loop continues once a frame, before the updates.</summary>
interface IFrameStep
{
    /// <returns>Whether it is done and can be removed.</returns>
    bool Advance();
}
