namespace SaveKill;

/// <summary>How somebody leaves a computer.</summary>
enum ExitKind
{
    Closed = 0,
    Killed,
    LeftOpen,
    Minimised,
    Asleep,
}
