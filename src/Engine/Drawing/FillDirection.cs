namespace Engine;

/// <summary>Towards where a partly shown picture grows.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Like the hand of a clock, from twelve on.</summary>
    Clockwise,
    CounterClockwise,
}
