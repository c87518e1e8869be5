namespace SaveKill;

/// <summary>What the player does with the game when he leaves a computer.</summary>
enum ExitKind
{
    Closed = 0,
    Killed,
    LeftOpen,
    Minimised,
    Asleep,
}
