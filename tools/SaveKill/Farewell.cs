namespace SaveKill;

/// <summary>How somebody leaves a computer.</summary>
enum Farewell
{
    Closed = 0,
    Killed,
    LeftOpen,
    Minimised,
    Asleep,
}
