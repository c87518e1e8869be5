namespace Monkey;

/// <summary>The quality of the connection between game and server.</summary>
enum ConnectionQuality
{
    Good,
    Slow,

    /// <summary>A third of the requests and of the responses get lost.</summary>
    Lossy,
}
