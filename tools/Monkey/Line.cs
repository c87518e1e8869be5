namespace Monkey;

/// <summary>How well game and server hear each other.</summary>
enum Line
{
    Good,
    Slow,

    /// <summary>A third of the questions and of the answers get lost.</summary>
    Lossy,
}
