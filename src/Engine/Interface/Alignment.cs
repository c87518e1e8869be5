namespace Engine;

/// <summary>Where children lie in the room that a row, column or grid has. The start is left and up.</summary>
public enum Alignment
{
    Start,
    Center,
    End,

    /// <summary>They take all of it; what has a size of its own stays in the middle. Along a row the gaps grow.</summary>
    Stretch,
}
