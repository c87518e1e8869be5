namespace Engine;

/// <summary>The direction in which a partly shown picture grows.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Starts at twelve o'clock.</summary>
    Clockwise,
    CounterClockwise,
}
